namespace DEZidaz;

using System.Globalization;

public partial class UserMessage
{
    /// <summary>A new rank among friends, and perhaps a thing that comes with it.</summary>
    public class SocialRankMessage : GenericMessage
    {
        private readonly string mAddress;
        private Template? mDb;
        private bool mIsLoading = true, mReinitUserRank = true;

        public SocialRankMessage(MessageInfo inMessage, string inTemplate) : base(inMessage)
        {
            mAddress = inTemplate;
            _Tagged = true;
            // Its window shows the thing's picture out of the inventory.
            if (int.TryParse(TaggedMessageHelper.Match(inMessage.MemberMessage).GetValueOrDefault("ItemID"), CultureInfo.InvariantCulture, out _)) CommonInventoryData.ReInit();
        }

        public override void Show()
        {
            UICursorManager.SetCursor("Loading", true);
            MessageAsset.Load<Template>(mAddress, "Error loading Rank DB......", template => (mDb, mIsLoading) = (template, false));
        }

        public override void Update()
        {
            if (!mReinitUserRank || mIsLoading || !UserRankData.pIsReady) return;
            mReinitUserRank = false;
            UICursorManager.SetCursor("Arrow", true);
            Save(false);
            ShowWindow("PfUIGenericDB", mDb);
        }

        protected override string pText => base.pText.Length > 0 ? base.pText : UserRankData.GetUserRankByType(UserRankType.SocialRank).Name ?? "";
    }
}
