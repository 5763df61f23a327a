namespace DEZidaz.Pet.Hatching;

using System.Globalization;

/// <summary>The birth certificate: who was born when, whose friend it is, and a picture of just this animal. An unnamed one is named first.</summary>
public class UIPetCertificate : UI
{
    /// <summary>Seconds until it shows itself without the picture.</summary>
    private const float Patience = 5;

    public SoundClip? _ShowClip;
    public SoundClip? _NameShowClip;

    private SceneObject? mMsgObject;
    private RaisedPetData? mPet;
    private UIPetNameSelect? mNameSelect;
    private UIWidget? mPhoto, mExit, mName, mOwnerName, mGender, mBDay, mPetTypeImageLeft, mPetTypeImageRight;

    /// <summary>The one for a pet's kind; null if there is none.</summary>
    public static UIPetCertificate? Open(RaisedPetData inPet)
    {
        var name = RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(inPet.PetTypeID)?._CertificatePfName;
        return string.IsNullOrEmpty(name) ? null : ResourceManager.LoadAssetFromResources<Template>(name)?.Copy().GetBelow<UIPetCertificate>();
    }

    public void SetData(RaisedPet? inPet, SceneObject inMsgObject, bool inSelectName) => SetData(inPet == null ? null : inPet.pData, inPet == null ? null : inPet.Owner, inMsgObject, inSelectName);

    internal void SetData(RaisedPetData? inData, SceneObject? inFigure, SceneObject inMsgObject, bool inSelectName)
    {
        (mMsgObject, mPet) = (inMsgObject, inData ?? new RaisedPetData());
        var type = RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(mPet.PetTypeID);
        // Where a kind has no sign of its own, its egg in the shop is one.
        if ((type?._CertificateImageIcon.OrNull() ?? Library.Load<Texture>($"egg-{type?._Name}")) is { } sign)
            foreach (var place in new[] { mPetTypeImageLeft, mPetTypeImageRight }) Show(place, sign);
        Write(mOwnerName, AvatarData.pInstance?.DisplayName ?? "");
        SetGender(mPet.Gender == Gender.Male ? "Boy" : "Girl");
        SetBDay(mPet.pHatchEndTime.ToString("d", CultureInfo.CurrentCulture));
        if (inSelectName) SelectName();
        else Write(mName, mPet.Name ?? "");
        Effects.Play(inSelectName ? _NameShowClip : _ShowClip);
        mPet.SaveData();
        pVisible = false;
        CallLater(nameof(OnPictureLate), Patience);
        if (inFigure != null) RaisedPetManager.pInstance?.TakePicture(inFigure, Owner);
    }

    public void SelectName()
    {
        pVisible = false;
        if (ResourceManager.LoadAssetFromResources<Template>("PfUiPetNameSelect") is not { } template) return;
        mNameSelect = template.Copy().GetBelow<UIPetNameSelect>()!;
        mNameSelect._MsgObject = Owner;
        mNameSelect.SetGender(mPet!.Gender);
    }

    public void OnNameSelected(string inName)
    {
        mNameSelect = null;
        pVisible = true;
        if (mMsgObject != null) mMsgObject.Send("OnNameSelected", inName);
        Write(mName, inName);
        mPet!.SaveData();
    }

    /// <summary>Who was born must be called something.</summary>
    public void OnStepBack() => SelectName();

    public void OnPreTakePicture(SceneObject inCamera)
    {
        if (inCamera.GetBelow<Light>() is { } light) light.Strength = .5f;
    }

    public void OnPostTakePicture(Texture? inPicture)
    {
        CancelCalls(nameof(OnPictureLate));
        if (inPicture != null) Show(mPhoto, inPicture);
        if (mNameSelect == null) pVisible = true;
    }

    public void OnPictureLate() => OnPostTakePicture(null);

    public void SetGender(string inText) => Write(mGender, inText);

    public void SetBDay(string inText) => Write(mBDay, inText);

    protected override void OnInitialize()
    {
        base.OnInitialize();
        (mPhoto, mExit, mName, mOwnerName) = (FindWidget("PetImage"), FindWidget("btnExit"), FindWidget("TxtPetName"), FindWidget("TxtBimbleName"));
        (mGender, mBDay) = (FindWidget("TxtPetGender"), FindWidget("TxtPetBirthday"));
        (mPetTypeImageLeft, mPetTypeImageRight) = (FindWidget("ImgWumbleTypeLeft"), FindWidget("ImgWumbleTypeRight"));
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != mExit) return;
        if (mMsgObject != null) mMsgObject.Send("OnPetCertificateExit");
        Destroy(Owner);
    }

    private static void Write(UIWidget? widget, string text)
    {
        if (widget != null) widget.pText = text;
    }

    private static void Show(UIWidget? widget, Texture picture)
    {
        if (widget != null && widget._RawImageBackground != null) widget._RawImageBackground.Texture = picture;
    }
}
