namespace DEZidaz.Certificate;

using System.Collections;
using System.Globalization;
using DEZidaz.Mail;

/// <summary>
/// Certificate for a completed land, with the child's name, the land and the date. It can be mailed to the parents as a picture.
/// </summary>
public class UICertificate : UI
{
    public const string DateFormat = "MM-dd-yyyy";

    private const string CertificateKey = "Certificate";

    /// <summary>Suffix for the key of the date. That value is true as long as only adults have looked at the certificate.</summary>
    private const string Unseen = "Unseen";

    /// <summary>
    /// Seconds until an e-mail that couldn't be sent can be tried again. What became of it is told only after a silence; whoever taps
    /// the button until then means the same e-mail.
    /// </summary>
    private const float Patience = 4;

    private static readonly CultureInfo Culture = CultureInfo.GetCultureInfo("en-US");

    private UIWidget m_ChildNameWidget;
    private UIWidget m_MapNameWidget;
    private UIWidget m_DateWidget;
    private string m_DateText = "Date : {Date}";

    /// <summary>Part of the screen that is mailed as a picture.</summary>
    private UIWidget m_BackgroundImage;
    private UIWidget m_EmailBtn;

    /// <summary>Shown until the background is loaded.</summary>
    private UIWidget? m_LoadingGear;
    private string m_EmailText = "Send Email";
    private string m_EmailSentText = "Email Sent";
    private SceneObject m_Certificate;

    /// <summary>Size of the mailed picture, in pixels.</summary>
    private Vector2 m_CertificateResolution = new(1000, 700);
    private CertificateConfig m_CertificateData;
    private LocaleString m_RegisterForSendEmail = new(
        "You need to be a registered user to access this feature. Do you want to Register now?"
    );
    private string m_ProductNamePrefix = "Tindrel";

    /// <summary>Voice-over for a certificate that has just been earned. It isn't played when the child looks at one again.</summary>
    private AudioSequencer m_EarnedVO = new();
    private SceneObject? m_Celebration;

    /// <summary>Spoken version of the question about registering, for children, who can't read it.</summary>
    private SoundClip? m_RegisterVO;

    /// <summary>Tells a child that the e-mail has been sent.</summary>
    private SoundClip? m_SentVO;

    private bool mIsClosed;
    private UIGenericDB? mGenericDB;

    public CertificateData? pData { get; private set; }

    /// <summary>Shows a certificate of the child who is playing.</summary>
    public static void Show(string childName, string mapName, Action? onLoaded, Action? onClosed) =>
        Show(childName, mapName, "", UserState.pPairData, onLoaded, onClosed);

    /// <summary>Shows a certificate of any child, with that child's "Global" pair data.</summary>
    /// <param name="year">Grade in which it was earned; by default the child's current one.</param>
    public static void Show(
        string childName,
        string mapName,
        string userId,
        PairData? record,
        Action? onLoaded,
        Action? onClosed,
        Grade? year = null
    ) =>
        Show(
            new CertificateData
            {
                _ChildName = childName,
                _ChidID = userId,
                _MapName = mapName,
                _Key = mapName + (year ?? LoginManager.GetGrade(userId) ?? ProductSettingsZVQ.pGrade),
                _IsCurrentChild = userId.Length == 0 || userId == UserInfo.pInstance?.UserID,
                OnCertificateLoaded = onLoaded,
                OnCertificateClosed = onClosed,
            },
            record
        );

    public static void Show(CertificateData data, PairData? record) =>
        ObjectTemplateLoader.Load(
            GameConfig.GetKeyData(CertificateKey),
            (made, _) => OnCertificateReady(made, data, record),
            showExclusiveLoadingGear: true
        );

    /// <summary>True if the child hasn't seen the certificate yet.</summary>
    public static bool IsNew(PairData? record, string key) =>
        string.IsNullOrEmpty(record?.GetStringValue(key, "")) || record.GetBoolValue(key + Unseen, false);

    /// <summary>Returns the area of a widget in pixels of the screen.</summary>
    public static Rect RectTransformToScreenSpace(RectTransform place)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        place.GetWorldCorners(corners);
        return new Rect(corners[0].X, corners[0].Y, corners[2].X - corners[0].X, corners[2].Y - corners[0].Y);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        SetExclusive();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        RemoveExclusive();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_EmailBtn)
            SendEmail();
        else if (widget == _BackButton)
            CloseCertificate();
    }

    /// <summary>
    /// Returns the date on which the certificate was first shown, and stores it if it is new. Only that value is sent to the server, so
    /// that newer ones in the record aren't overwritten.
    /// </summary>
    private static string FixDate(CertificateData data, PairData? record)
    {
        data._IsNew = data._IsForChild && IsNew(record, data._Key);
        if (data._IsNew && record?.KeyExists(data._Key + Unseen) == true)
            record.SetValueAndSave(data._Key + Unseen, bool.FalseString);
        if (
            DateTime.TryParseExact(
                record?.GetStringValue(data._Key, ""),
                DateFormat,
                Culture,
                DateTimeStyles.None,
                out var known
            )
        )
            return known.ToString(DateFormat, Culture);
        var today = ServerTime.pCurrentTime.ToLocalTime().ToString(DateFormat, Culture);
        var owner = data._IsCurrentChild ? null : data._ChidID;
        record?.SetValueAndSave(data._Key, today, owner);
        // The child's own celebration is still to come.
        if (!data._IsForChild)
            record?.SetValueAndSave(data._Key + Unseen, bool.TrueString, owner);
        return today;
    }

    private static void OnCertificateReady(SceneObject? made, CertificateData data, PairData? record)
    {
        // Don't store the date earlier: if the game is closed during loading, the certificate hasn't been shown. Nor later: one that can't
        // be shown would come up again at once.
        data._Date = FixDate(data, record);
        if (made == null || made.Get<UICertificate>() is not { } certificate)
        {
            data.OnCertificateClosed?.Invoke();
            return;
        }
        certificate.pData = data;
        // Parents know how to go on.
        certificate.Get<Invitation>()?.Enabled = data._IsForChild;
        certificate.SetupCertificate(data._ChildName, data._MapName, data._Date);
        data.OnCertificateLoaded?.Invoke();
    }

    private void SetupCertificate(string childName, string mapName, string date)
    {
        m_ProductNamePrefix = m_ProductNamePrefix.Replace("{Child}", childName);
        m_EmailBtn.pText = m_EmailText;
        m_EmailBtn.pState = WidgetState.DISABLED;
        m_ChildNameWidget.pText = childName;
        m_MapNameWidget.pText = m_CertificateData.GetDisplayName(mapName);
        var day = DateTime.ParseExact(date, DateFormat, Culture);
        m_DateWidget.pText = m_DateText
            .Replace("{Date}", date)
            .Replace("{LongDate}", day.ToString("MMMM d, yyyy", Culture));
        if (m_CertificateData.GetMapsData(mapName) is { } map)
            ResourceManager.LoadAssetFromBundle(
                map._BackgroundImageURL,
                Loaded<Texture>.Then(this, OnBackgroundLoaded),
                typeof(Texture)
            );
        else
            ShowCertificate();
    }

    private void OnBackgroundLoaded(Texture? picture)
    {
        if (picture != null)
            m_BackgroundImage.pSprite = picture.ToSprite(default);
        ShowCertificate();
    }

    private void ShowCertificate()
    {
        m_Certificate.Active = true;
        if (m_LoadingGear != null)
            m_LoadingGear.pVisible = false;
        m_EmailBtn.pState = WidgetState.INTERACTIVE;
        if (pData is not { _IsNew: true })
            return;
        m_EarnedVO.Play(null);
        if (m_Celebration != null)
            m_Celebration.Active = true;
    }

    private void SendEmail()
    {
        if (LoginManager.pLoginAsGuest)
        {
            mGenericDB = GameUtilities.Ask(
                this,
                m_RegisterForSendEmail.GetLocalizedString(),
                OnRegister,
                OnClose,
                voice: pData!._IsForChild ? m_RegisterVO : null
            );
            return;
        }
        m_EmailBtn.pState = WidgetState.DISABLED;
        StartRoutine(MailPicture());
    }

    private IEnumerator MailPicture()
    {
        yield return Wait.EndOfFrame;
        var picture = Cut(Screen.Capture(), RectTransformToScreenSpace(m_BackgroundImage.pRectTransform!));
        var image = Utilities
            .ScaleTexture(picture, (int)m_CertificateResolution.X, (int)m_CertificateResolution.Y)
            .EncodePng();
        var subject = $"{m_ProductNamePrefix} {ProductSettings.pInstance?._ProductName} - {m_MapNameWidget.pText}";
        var mail = new Reply<MailResponse>(hear => MailService.MailCertificateToParent(image, subject, hear, null));
        yield return mail.pEnd;
        foreach (var message in mail.pResult?.ErrorMessages ?? [])
            ZVDebug.Log(message);
        // Only a successful e-mail counts as sent; any other can be tried again.
        if (mail.pResult is { Result: MailResult.Sent })
        {
            m_EmailBtn.pText = m_EmailSentText;
            if (pData!._IsForChild)
                Speech.Say(m_SentVO);
            CloseCertificate();
            yield break;
        }
        m_EmailBtn.pText = m_EmailText;
        yield return Wait.Seconds(Patience);
        m_EmailBtn.pState = WidgetState.INTERACTIVE;
    }

    private static Texture Cut(Texture screen, Rect area)
    {
        var part = new Texture((int)MathF.Round(area.Width), (int)MathF.Round(area.Height));
        for (var y = 0; y < part.Height; y++)
        for (var x = 0; x < part.Width; x++)
            part.SetPixel(x, y, screen.GetPixel((int)area.X + x, (int)area.Y + y));
        part.Apply();
        return part;
    }

    private void OnRegister()
    {
        OnClose();
        StartRoutine(LeadToRegistration());
    }

    private IEnumerator LeadToRegistration()
    {
        yield return Wait.EndOfFrame;
        if (pData!._IsForChild)
            UIAgeGate.Init(Register, null);
        else
            Register(true);
    }

    private static void Register(bool isGrownUp)
    {
        if (isGrownUp)
            GameUtilities.LoadLoginLevel(false);
    }

    private void OnClose()
    {
        if (mGenericDB == null)
            return;
        mGenericDB.RemoveExclusive();
        mGenericDB.Destroy();
        mGenericDB = null;
    }

    private void CloseCertificate()
    {
        if (mIsClosed)
            return;
        mIsClosed = true;
        // At once, since until the end of the tick the menu below wouldn't count as open, and others would open over it.
        RemoveExclusive();
        pData?.OnCertificateClosed?.Invoke();
        Destroy(Owner);
    }

    /// <summary>Data and callbacks for showing a certificate.</summary>
    public class CertificateData
    {
        public string _ChildName = "";

        /// <summary>Id of the child; empty for the one who is playing.</summary>
        public string _ChidID = "";
        public string _MapName = "";

        /// <summary>Key of the date in the child's pair data.</summary>
        public string _Key = "";
        public string _Date = "";
        public bool _IsCurrentChild;

        /// <summary>True if the child hasn't seen the certificate before.</summary>
        public bool _IsNew;

        /// <summary>True if it is shown to the child itself, and not on the parents' pages.</summary>
        public bool _IsForChild => _ChidID.Length == 0;
        public Action? OnCertificateLoaded;

        /// <summary>Called when the certificate is closed, and also if it couldn't be shown.</summary>
        public Action? OnCertificateClosed;
    }
}
