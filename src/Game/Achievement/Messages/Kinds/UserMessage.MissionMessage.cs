/*
 * Loads a mission's dialog and voice-over side by side and opens the window once both loads have
 * called back.
 */
namespace DEZidaz;

public partial class UserMessage
{
    /// <summary>Message about a completed mission, with a dialog and a voice-over of its own.</summary>
    public class MissionMessage(MessageInfo inMessage, string inAssetBundlePath) : GenericMessage(inMessage)
    {
        /// <summary>
        /// Must equal the number of loads in Show. A failed load calls back with null and counts
        /// down too, so the window still opens, by name if the template is missing.
        /// </summary>
        private int mNumAssetsLoading = 2;
        private Template? mDb;

        public override void Show()
        {
            UICursorManager.SetCursor("Loading", true);
            MessageAsset.Load<Template>(inAssetBundlePath, "Error loading Mission DB......", template =>
                Take(() => mDb = template)
            );
            MessageAsset.Load<SoundClip>(pMessageInfo.MemberAudioUrl, "Error: Unable to load sound: ", clip =>
                Take(() => mAudioClip = clip)
            );
        }

        private void Take(Action take)
        {
            take();
            if (--mNumAssetsLoading > 0 || pInstance?.mMessage != this)
                return;
            UICursorManager.SetCursor("Arrow", true);
            ShowWindow("PfUIMessageDB", mDb);
        }
    }
}
