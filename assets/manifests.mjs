const channels =
  '360 chuizi lianxiang toutiao base bd antian ownflow t-kuvon-kuaishou t-kuvon-ksjx huawei wandoujia letv meizu jiance samsung vivo xiaomi yingyongbao yingyonghui t-kuvon2-kuaishou t-rentyx-kuaishou t-melpa-kuaishou other oppo baidu t-kuaishou-jx t-kuaishou t-ksjx'.split(
    ' ',
  );

/** The installed version; the update server tells by it whether it has something newer. */
const version = '1.2.3.4';

/** One manifest for each way on which the game reaches its players. Nothing beside the package is installed yet. */
export const manifests = () =>
  Object.fromEntries(
    channels.map(channel => [
      `hotupdate/project_${channel}.json`,
      JSON.stringify({ version, packageUrl: `update/${channel}/`, searchPaths: [], files: {} }),
    ]),
  );
