namespace DEZidaz;

public partial class UserMessage
{
    /// <summary>A new rank: read as soon as the ranks are known.</summary>
    public class RankMessage : GenericMessage
    {
        private readonly RankWait mReinitUserRank = new();
        private bool mUiUpdated;

        public RankMessage(MessageInfo inMessage)
            : base(inMessage)
        {
            var lines = TaggedMessageHelper.Match(inMessage.MemberMessage);
            inMessage.MemberMessage = $"{lines.GetValueOrDefault("Line1")} {lines.GetValueOrDefault("Line2")}";
        }

        public override void Show() => UICursorManager.SetCursor("Loading", true);

        public override void Update()
        {
            if (mUiUpdated || !mReinitUserRank.pIsOver)
                return;
            mUiUpdated = true;
            UICursorManager.SetCursor("Arrow", true);
            Save(false);
            base.Show();
        }

        public override void Close() { }
    }
}
