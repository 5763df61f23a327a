/*
 * Loads the stores through ItemStoreDataLoader, then the contents of each bundle in them, and
 * calls back when the last bundle has answered. If the stores fail, there are no bundles and the
 * callback gets null.
 */
namespace DEZidaz.Store;

/// <summary>Loads stores with the contents of all their bundles.</summary>
public static class StoreBundledItemLoader
{
    /// <summary>Calls back exactly once.</summary>
    public static void Load(
        int[] inStoreIDs,
        ItemStoreDataLoader.OnStoreListLoaded inCallback,
        object? inUserData,
        float inTimeToForceLoad
    ) =>
        ItemStoreDataLoader.Load(
            inStoreIDs,
            (stores, userData) =>
            {
                ItemData[] bundles =
                [
                    .. (stores ?? []).SelectMany(store => store._Items).Where(item => item.IsBundleItem()).Distinct(),
                ];
                // The extra 1 is released after the loop, so bundles that answer at once can't end
                // the count early.
                var left = bundles.Length + 1;
                foreach (var bundle in bundles)
                    bundle.LoadBundledItems((_, _) => CountDown());
                CountDown();

                void CountDown()
                {
                    if (--left == 0)
                        inCallback(stores, userData);
                }
            },
            inUserData,
            inTimeToForceLoad
        );
}
