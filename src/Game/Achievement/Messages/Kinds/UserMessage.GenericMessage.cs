namespace DEZidaz;

public partial class UserMessage
{
    /// <summary>Message that is shown as text in a dialog. A system message shows nothing and ends at once.</summary>
    public class GenericMessage(MessageInfo inMessage, SoundClip? inClip = null)
    {
        public bool _Tagged;
        public bool _IsSystemMessage;
        public bool _YesBtnVisible;
        public bool _NoBtnVisible;
        public bool _OKBtnVisible = true;
        public bool _CloseBtnVisible;
        public string _OKMessage = nameof(OnClose);
        public string _CloseMessage = nameof(OnClose);
        public string _YesMessage = nameof(OnYes);
        public string _NoMessage = nameof(OnNo);

        protected UIGenericDB? mUiGenericDB;
        protected SoundClip? mAudioClip = inClip;
        private bool mIsShown;

        public MessageInfo pMessageInfo => inMessage;

        /// <summary>True if a scene change has destroyed the dialog before the child closed it.</summary>
        internal bool pIsLost => mIsShown && mUiGenericDB == null;

        /// <summary>Text of the dialog; for a tagged message the value of "Line1", if there is one.</summary>
        protected virtual string pText =>
            _Tagged && TaggedMessageHelper.Match(inMessage.MemberMessage).TryGetValue("Line1", out var line)
                ? line
                : inMessage.MemberMessage ?? "";

        public virtual void Show()
        {
            if (_IsSystemMessage)
                End();
            else
                ShowWindow("PfUIMessageDB", null);
        }

        public virtual void Update() { }

        public virtual void Close()
        {
            if (mUiGenericDB != null)
                mUiGenericDB.Destroy();
            mUiGenericDB = null;
            mIsShown = false;
            Speech.Stop(mAudioClip);
        }

        public virtual void Yes() { }

        public virtual void No() { }

        public void Save(bool inDelete) => pInstance?.SaveMessage(inMessage, inDelete);

        /// <summary>Closes the message and shows the next one.</summary>
        protected void End()
        {
            if (pInstance?.mMessage == this)
                pInstance.OnClose();
        }

        /// <summary>Opens the dialog from the template, or by name without one. If neither exists, the message ends.</summary>
        protected void ShowWindow(string templateName, Template? template)
        {
            if (mUiGenericDB != null)
                return;
            mUiGenericDB =
                template == null
                    ? GameUtilities.CreateUIGenericDB(templateName, "PfUIGenericDB")
                    : template.Copy().GetBelow<UIGenericDB>();
            if (mUiGenericDB == null)
            {
                End();
                return;
            }
            mUiGenericDB.SetMessage(pInstance!.Owner, _YesMessage, _NoMessage, _OKMessage, _CloseMessage);
            mUiGenericDB.SetButtonVisibility(_YesBtnVisible, _NoBtnVisible, _OKBtnVisible, _CloseBtnVisible);
            mUiGenericDB.SetText(pText, false);
            // Without a clip, the dialog keeps its own voice-over for children who can't read.
            if (mAudioClip != null)
                mUiGenericDB.SetClip(mAudioClip);
            if (mUiGenericDB is UIMessageDB window)
                window._MaskColor = pInstance._MaskColor;
            mIsShown = true;
        }
    }
}
