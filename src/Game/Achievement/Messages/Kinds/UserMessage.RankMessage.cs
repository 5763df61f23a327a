/*
 * Joins the two tagged lines into plain text, then waits under a loading cursor until the ranks
 * are ready or the timeout has passed. Update then saves the message as read and opens the dialog,
 * once.
 */
namespace DEZidaz;

public partial class UserMessage
{
    /// <summary>Message about a new rank, marked as read once the ranks are loaded.</summary>
    public class RankMessage : GenericMessage
    {
        private readonly RankWait mReinitUserRank = new();
        private bool mUiUpdated;

        public RankMessage(MessageInfo inMessage)
            : base(inMessage)
        {
            var lines = TaggedMessageHelper.Match(inMessage.MemberMessage);
            // A missing line becomes empty: "Captain" without a Line2 gives "Captain" and a
            // trailing space.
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
