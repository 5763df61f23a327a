/*
 * Fills in a pet's birth certificate and keeps it invisible until it is complete. SetData writes
 * the texts, opens the name selection if wanted and asks for a photo. Without a name selection,
 * the photo or its timeout leads to Present; with one, OnNameSelected does. Present shows the
 * certificate, speaks the name and starts the wait for the guide hand. The photo and the name
 * selection answer by messages to Owner, so the names of the public methods that receive them must
 * stay as they are.
 */
namespace DEZidaz.Pet.Hatching;

using System.Globalization;
using DEZidaz.NameSelection;

/// <summary>
/// Birth certificate with the pet's name, birthday, owner and photo. A pet without a name is named first.
/// </summary>
public class UIPetCertificate : UI
{
    /// <summary>Timeout for the photo, in seconds.</summary>
    private const float PhotoTimeout = 5;

    /// <summary>Seconds until the guide hand appears.</summary>
    private const float TimeToLook = 8;
    private const string Boy = "Boy";

    /// <summary>Invisible background of the exclusive mode, which blocks all other input and messages.</summary>
    private static readonly Color Unseen = new(0, 0, 0, 0);

    public SoundClip? _ShowClip;
    public SoundClip? _NameShowClip;

    /// <summary>Spoken with the pet's name when the certificate appears.</summary>
    public SoundClip? _BornVO;

    /// <summary>Gender icons, for children who can't read.</summary>
    public UIWidget? _BoySign;
    public UIWidget? _GirlSign;

    /// <summary>Guide hand that points at the exit button.</summary>
    public SceneObject? _Hand;

    private SceneObject? mMsgObject;
    private RaisedPetData? mPet;
    /// <summary>
    /// Set while the name selection is open. OnPostTakePicture reads it to tell whether the
    /// certificate still has to wait for a name.
    /// </summary>
    private UIPetNameSelect? mNameSelect;
    private UIWidget? mPhoto;
    private UIWidget? mExit;
    private UIWidget? mName;
    private UIWidget? mOwnerName;
    private UIWidget? mGender;
    private UIWidget? mBDay;
    private UIWidget? mPetTypeImageLeft;
    private UIWidget? mPetTypeImageRight;

    /// <summary>Opens the certificate for the pet's kind; null if there is none.</summary>
    public static UIPetCertificate? Open(RaisedPetData inPet)
    {
        // A missing configuration, an unknown kind and an empty name all end in null. The new
        // certificate is still blank, and the caller has to fill it with SetData.
        var name = RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(inPet.PetTypeID)?._CertificatePfName;
        return string.IsNullOrEmpty(name)
            ? null
            : ResourceManager.LoadAssetFromResources<Template>(name)?.Copy().GetBelow<UIPetCertificate>();
    }

    public void SetData(RaisedPet? inPet, SceneObject inMsgObject, bool inSelectName) =>
        SetData(inPet == null ? null : inPet.pData, inPet == null ? null : inPet.Owner, inMsgObject, inSelectName);

    internal void SetData(RaisedPetData? inData, SceneObject? inFigure, SceneObject inMsgObject, bool inSelectName)
    {
        mMsgObject = inMsgObject;
        // Empty data stands in for a missing pet, so the other methods can rely on mPet once
        // SetData has run.
        mPet = inData ?? new RaisedPetData();
        var type = RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(mPet.PetTypeID);
        if (type?._CertificateImageIcon.OrNull() is { } print)
        {
            Show(mPetTypeImageLeft, print, FindInk(inFigure, 0));
            Show(mPetTypeImageRight, print, FindInk(inFigure, 1));
        }
        Write(mOwnerName, AvatarData.pInstance?.DisplayName ?? "");
        SetGender(mPet.Gender == Gender.Male ? Boy : "Girl");
        // The birthday is the end of hatching in the device's time zone and date format. An egg
        // that hatches at 23:30 UTC gets the next day's date where clocks are two hours ahead.
        SetBDay(mPet.pHatchEndTime.ToLocalTime().ToString("d", CultureInfo.CurrentCulture));
        if (inSelectName)
            SelectName();
        else
            Write(mName, mPet.Name ?? "");
        Effects.Play(inSelectName ? _NameShowClip : _ShowClip);
        mPet.SaveData();
        pVisible = false;
        // During naming the name selection holds the exclusive mode instead, and OnNameSelected
        // takes it over for the certificate.
        if (!inSelectName)
            SetExclusive(Unseen);
        // The timeout is set before the photo is requested, so OnPostTakePicture can cancel it
        // even if the picture comes at once. Without a figure no photo is requested, and the
        // timeout alone shows the certificate.
        CallLater(nameof(OnPictureLate), PhotoTimeout);
        if (inFigure != null)
            RaisedPetManager.pInstance?.TakePicture(inFigure, Owner);
    }

    public void SelectName()
    {
        pVisible = false;
        if (ResourceManager.LoadAssetFromResources<Template>("PfUiPetNameSelect") is not { } template)
            return;
        mNameSelect = template.Copy().GetBelow<UIPetNameSelect>()!;
        // The selection reports here, to OnNameSelected or OnStepBack.
        mNameSelect._MsgObject = Owner;
        mNameSelect.SetGender(mPet!.Gender);
        mNameSelect.SetExclusive(Unseen);
    }

    public void OnNameSelected(string inName)
    {
        mNameSelect = null;
        SetExclusive(Unseen);
        // The name isn't stored in mPet here. The receiver is told before SaveData below, so that
        // a name it sets in the data is saved too.
        if (mMsgObject != null)
            mMsgObject.Send("OnNameSelected", inName);
        Write(mName, inName);
        Present(inName);
        mPet!.SaveData();
    }

    /// <summary>The pet needs a name, so going back reopens the selection.</summary>
    public void OnStepBack() => SelectName();

    public void OnPreTakePicture(SceneObject inCamera)
    {
        if (inCamera.GetBelow<Light>() is { } light)
            light.Strength = .5f;
    }

    public void OnPostTakePicture(Texture? inPicture)
    {
        // A photo that comes after the timeout is still put in, as Present does nothing the second
        // time.
        CancelCalls(nameof(OnPictureLate));
        if (inPicture != null)
            Show(mPhoto, inPicture, Color.White);
        if (mNameSelect == null)
            Present(mPet!.Name ?? "");
    }

    public void OnPictureLate() => OnPostTakePicture(null);

    public void SetGender(string inText)
    {
        Write(mGender, inText);
        if (_BoySign != null)
            _BoySign.pVisible = inText == Boy;
        if (_GirlSign != null)
            _GirlSign.pVisible = inText != Boy;
    }

    public void ShowHand()
    {
        if (_Hand != null)
            _Hand.Active = true;
    }

    public void SetBDay(string inText) => Write(mBDay, inText);

    protected override void OnInitialize()
    {
        base.OnInitialize();
        mPhoto = FindWidget("PetImage");
        mExit = FindWidget("btnExit");
        mName = FindWidget("TxtPetName");
        mOwnerName = FindWidget("TxtBimbleName");
        mGender = FindWidget("TxtPetGender");
        mBDay = FindWidget("TxtPetBirthday");
        mPetTypeImageLeft = FindWidget("ImgWumbleTypeLeft");
        mPetTypeImageRight = FindWidget("ImgWumbleTypeRight");
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != mExit)
            return;
        if (mMsgObject != null)
            mMsgObject.Send("OnPetCertificateExit");
        RemoveExclusive();
        Destroy(Owner);
    }

    private void Present(string name)
    {
        // The photo, its timeout and the name can all lead here, and the first one wins. If the
        // name comes after 3 seconds and the photo after 4, the voices still play once.
        if (pVisible)
            return;
        pVisible = true;
        CallLater(nameof(ShowHand), TimeToLook);
        // A name like "Luna Star" is looked up as two parts. Extra spaces give no empty parts, and
        // an empty name gives none.
        Speech.Say([_BornVO, .. UINameSelect.FindVoices(name.Split(' ', StringSplitOptions.RemoveEmptyEntries))]);
    }

    /// <summary>Returns the color of a footprint: one of the coat's, slightly darker, so that white shows on the paper.</summary>
    private Color FindInk(SceneObject? figure, int index)
    {
        // The figure's colors count only if the pet's data has none. With neither, GetColor
        // decides.
        var own = mPet!.Colors == null ? figure.OrNull()?.Get<RaisedPet>().OrNull()?._Colors : null;
        // Each channel loses 15 percent, so white goes from 1 to .85 and a channel of .4 to .34.
        return Color.Lerp(own?.ElementAtOrDefault(index) ?? mPet.GetColor(index), Color.Black, .15f);
    }

    private static void Write(UIWidget? widget, string text)
    {
        if (widget != null)
            widget.pText = text;
    }

    private static void Show(UIWidget? widget, Texture picture, Color color)
    {
        // A widget without a raw image can't show the picture and is skipped.
        if (widget == null || widget._RawImageBackground == null)
            return;
        widget.pTexture = picture;
        widget.pTextureColor = color;
    }
}
