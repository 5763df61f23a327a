/*
 * Shows a dialog about a friend who has joined, but only for the subtype RegisteredFriend;
 * otherwise the message ends at once. The dialog's template is loaded from the address under the
 * tag "Prefab", and the window opens when it arrives. A missing tag or a failed load gives null,
 * which ends the message.
 */
namespace DEZidaz;

public partial class UserMessage
{
    /// <summary>Message about a friend who has joined by invitation.</summary>
    public class InviteFriendMessage(MessageInfo inMessage) : GenericMessage(inMessage)
    {
        private const string PREFAB_KEY = "Prefab";

        private readonly TaggedMessageHelper mMessageHelper = new(inMessage);

        public static string ReplaceChar(string inLine, string inOld, string inNew) =>
            inLine.Replace(inOld, inNew, StringComparison.Ordinal);

        public override void Show()
        {
            if (mMessageHelper.pSubType == MessageInfoSubType.RegisteredFriend)
                LoadInviteFriendDB(false);
            else
                End();
        }

        /// <summary>Loads the dialog that the message refers to; without one, the message ends.</summary>
        public void LoadInviteFriendDB(bool inPause)
        {
            if (inPause)
                pInstance?.PauseAvatar();
            var address = mMessageHelper.MemberMessage.GetValueOrDefault(PREFAB_KEY);
            MessageAsset.Load<Template>(address, "Error loading invitation: ", template =>
            {
                // The queue may have moved on while the template was loading; a late answer must
                // neither open a window nor end another message.
                if (pInstance?.mMessage != this)
                    return;
                if (template != null)
                    ShowWindow("", template);
                else
                    End();
            });
        }

        public override void Yes() => End();
    }
}
