namespace DEZidaz;

public partial class UserMessage
{
    /// <summary>Message about the prizes of a redeemed code; they are in the inventory already.</summary>
    public class PrizeCodeMessage : GenericMessage
    {
        public PrizeCodeMessage(MessageInfo inMessage, SoundClip? inClip = null)
            : base(inMessage, inClip)
        {
            if (CommonInventoryData.pIsReady)
                CommonInventoryData.ReInit();
        }

        protected override string pText => base.pText is { Length: > 0 } line ? line : pMessageInfo.MemberMessage ?? "";

        public override void Show() => ShowWindow("PfMBUiPrizeCodeMessageDB", null);
    }
}
