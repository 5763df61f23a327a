/*
 * Collects what the dialog about a new social rank needs before opening it. Show starts loading
 * the template; Update then waits for the ranks and, if there is a reward, the inventory, and asks
 * for the pictures. Every load raises mAssetsLoading and lowers it in its callback, so the window
 * opens only when the count is back at zero.
 */
namespace DEZidaz;

using System.Globalization;

public partial class UserMessage
{
    /// <summary>Message about a new rank among friends, possibly with an item as a reward.</summary>
    public class SocialRankMessage : GenericMessage
    {
        private const int Nothing = -1;

        private readonly string mAddress;
        private readonly int mItemID = Nothing;
        private readonly Texture?[] mPictures = new Texture?[4];
        private readonly RankWait mReinitUserRank = new();
        private Template? mDb;
        private int mAssetsLoading;
        private bool mIsAsked;
        private bool mUiUpdated;

        public SocialRankMessage(MessageInfo inMessage, string inTemplate)
            : base(inMessage)
        {
            mAddress = inTemplate;
            _Tagged = true;
            // Without a readable "ItemID", mItemID stays at Nothing, and the inventory is neither
            // reloaded nor waited for.
            if (
                !int.TryParse(
                    TaggedMessageHelper.Match(inMessage.MemberMessage).GetValueOrDefault("ItemID"),
                    CultureInfo.InvariantCulture,
                    out var item
                )
            )
                return;
            mItemID = item;
            CommonInventoryData.ReInit();
        }

        /// <summary>
        /// The name of the current social rank stands in when the message brings no text of its
        /// own.
        /// </summary>
        protected override string pText =>
            base.pText.Length > 0 ? base.pText : UserRankData.GetUserRankByType(UserRankType.SocialRank).Name ?? "";

        public override void Show()
        {
            UICursorManager.SetCursor("Loading", true);
            mAssetsLoading++;
            MessageAsset.Load<Template>(mAddress, "Error loading Rank DB......", template =>
            {
                mDb = template;
                mAssetsLoading--;
            });
        }

        public override void Update()
        {
            // The inventory matters only if there is an item, and it too is given up once the rank
            // timeout has passed, so a silent server can't hold up the queue.
            if (
                mUiUpdated
                || !mReinitUserRank.pIsOver
                || mItemID != Nothing && !CommonInventoryData.pIsReady && !mReinitUserRank.pIsLate
            )
                return;
            // Asking raises the count, so the check below must come after it; otherwise the window
            // could open before its pictures have arrived.
            if (!mIsAsked)
                LoadPictures();
            if (mAssetsLoading > 0)
                return;
            mUiUpdated = true;
            UICursorManager.SetCursor("Arrow", true);
            Save(false);
            ShowWindow("PfUIMessageDB", mDb);
            // Only a UIMessageDB has places for the pictures; the test also fails if no window
            // could be opened.
            if (mUiGenericDB is UIMessageDB window)
                window.ShowPictures(mPictures);
        }

        // Loads the pictures of the previous rank, the new one, the chart of all ranks and the item. Missing pictures stay hidden.
        private void LoadPictures()
        {
            mIsAsked = true;
            var rank = UserRankData.GetUserRankByType(UserRankType.SocialRank);
            string?[] addresses =
            [
                UserRankData.GetUserRankByType(UserRankType.SocialRank, rank.RankID - 1).Image,
                rank.Image,
                UserRankData.GetAttribute(UserRankType.SocialRank, rank.RankID, "StarChart", "", false),
                mItemID == Nothing ? "" : CommonInventoryData.pInstance?.GetIcon(mItemID),
            ];
            // All four are counted before the first load, because an empty address calls back at
            // once, inside the loop.
            mAssetsLoading += addresses.Length;
            foreach (var (place, address) in addresses.Index())
            {
                MessageAsset.Load<Texture>(address, "Failed Loading: ", picture =>
                {
                    mPictures[place] = picture;
                    mAssetsLoading--;
                });
            }
        }
    }
}
