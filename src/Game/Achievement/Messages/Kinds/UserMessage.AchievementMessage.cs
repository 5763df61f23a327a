namespace DEZidaz;

public partial class UserMessage
{
    /// <summary>Message about a new star or trophy. It is handed over to the banners, so the next message needn't wait for it.</summary>
    public class AchievementMessage(MessageInfo inMessage) : GenericMessage(inMessage)
    {
        private readonly TaggedMessageHelper mTaggedMessageHelper = new(inMessage);
        private int mAssetsLoading;
        private Texture? mItemTexture;
        private bool mUiUpdated;

        /// <summary>Returns the picture of the item that was won, or null until it is loaded.</summary>
        public Texture? GetIconTexture() => mItemTexture;

        public bool GetIsRewardTrophy() => mTaggedMessageHelper.pSubType == MessageInfoSubType.Trophy;

        public override void Show()
        {
            pInstance?.ReInitUserMoney();
            foreach (var sound in new[] { "Audio1", "Audio2" })
            {
                if (!mTaggedMessageHelper.MemberAudioUrl.TryGetValue(sound, out var address) || address.Length == 0)
                    continue;
                mAssetsLoading++;
                MessageAsset.Load<SoundClip>(address, "Error: Unable to load sound: ", _ => mAssetsLoading--);
            }
            if (!string.IsNullOrEmpty(pMessageInfo.MemberImageUrl))
                MessageAsset.Load<Texture>(pMessageInfo.MemberImageUrl, "Error!!! downloading item ICON", picture =>
                    mItemTexture = picture
                );
        }

        public override void Update()
        {
            if (mUiUpdated || mAssetsLoading > 0)
                return;
            mUiUpdated = true;
            pInstance?.Announce(this);
            End();
        }
    }
}
