namespace DEZidaz.Pet.Hatching;

using System.Globalization;
using DEZidaz.Graphics;
using DEZidaz.ImageData;

/// <summary>
/// The egg being hatched: an object for each stage from the whole to the broken shell, another for painting, and the
/// texture that they share. The texture is stored in the pet's picture slot.
/// </summary>
[SceneRecord]
public class EggulatorEgg
{
    public const int NUM_EGG_COLORS = 3;
    public const int COLOR_SPACE_STEP = 16;
    public const int COLOR_SPACE_POWER = 4;

    /// <summary>Seconds that the egg shakes before it breaks.</summary>
    private const float Trembling = 6;
    private const string StageKey = "HatchStage";
    private const string Skin = "Egg";

    private static readonly string[] mShellParts = ["BackMesh", "FrontMesh", "LeftMesh", "RightMesh"];

    public SceneObject[] _HatchObjects = [];
    public SoundClip[] _HatchSFXs = [];
    public SceneObject? _PaintObject;

    /// <summary>Index of the stage in which the pet peeps out.</summary>
    public int m_BigEyeSate;

    [NotInScene]
    public int mHatchStage;

    [NotInScene]
    public RaisedPetData? pData;

    [NotInScene]
    public SceneObject? mObject;

    [NotInScene]
    public SoundChannel? mHatchChannel;

    [NotInScene]
    public SceneObject? pMsgObject;

    [NotInScene]
    public RaisedPetTypeInfo? pPetTypeInfo;

    /// <summary>In degrees per second.</summary>
    [NotInScene]
    public float mRotateSpeed;

    /// <summary>Seconds until the egg breaks; 0 if it isn't hatching.</summary>
    [NotInScene]
    public float mHatchTimer;

    /// <summary>The initial texture, for resetting the painting.</summary>
    [NotInScene]
    public Bitmap? mOriginal;

    /// <summary>Keeps the texture for the shell, since the pet's record drops it on hatching.</summary>
    [NotInScene]
    public Texture? mSavedEggTexture;

    static EggulatorEgg() => Stage.Resetting += () => pInstance = null;

    /// <summary>The instance that was initialized last.</summary>
    public static EggulatorEgg? pInstance { get; private set; }

    public bool pIsReady { get; set; }

    /// <summary>True if the egg has a painting from an earlier visit.</summary>
    public bool pWasPainted { get; private set; }

    public void Init(RaisedPetData inData, SceneObject inMessageObject)
    {
        pIsReady = false;
        pInstance = this;
        pData = inData;
        pPetTypeInfo = FindType(inData.PetTypeID);
        if (inData.ImagePosition is { } slot)
        {
            ImageData.Load(ImageData.IMAGE_TYPE_RAISEDPET, slot, inMessageObject);
            return;
        }
        inData.ImagePosition = RaisedPetManager.pNextRaisedPetIndex;
        inData.SaveData();
        RaisedPetManager.pNextRaisedPetIndex++;
        RaisedPetManager.SaveCurPetData();
        OnImageLoaded(null);
    }

    /// <summary>Shows an unpainted egg, in a scene without painting.</summary>
    public void ShowAsItCame(RaisedPetData inData)
    {
        pData = inData;
        pPetTypeInfo = FindType(inData.PetTypeID);
        OnImageLoaded(null);
    }

    public void OnImageLoaded(ImageDataInstance? inImage)
    {
        if (pData == null)
            return;
        var painted = inImage?.mIconTexture.OrNull();
        var own = pPetTypeInfo?._InitTexture.OrNull() ?? Library.Load<Texture>($"egg-skin-{pPetTypeInfo?._Name}");
        // A painting that was reset counts as unpainted.
        pWasPainted =
            painted != null && !(own != null && painted.CopyPixels().AsSpan().SequenceEqual(own.CopyPixels()));
        Wear(pData, painted != null ? painted : own);
        mOriginal = new Bitmap(Skin, pData.pTextureBMP!._Width, pData.pTextureBMP._Height, false, default)
        {
            _Colors = [.. pData.pTextureBMP._Colors],
        };
        pIsReady = true;
        SetHatchStage(
            int.TryParse(
                pData.FindAttrData(StageKey)?.Value,
                NumberStyles.Integer,
                CultureInfo.InvariantCulture,
                out var stage
            )
                ? stage
                : 0,
            false
        );
    }

    /// <summary>Gives the record its own copy of the texture, so that painting doesn't modify a shared one.</summary>
    internal static void Wear(RaisedPetData inData, Texture? inPicture)
    {
        var bitmap = inPicture == null ? new Bitmap(Skin, 256, 256, true, Color.White) : new Bitmap(inPicture);
        inData.pTexture = new Texture(bitmap._Width, bitmap._Height, mipmaps: true) { Name = Skin };
        bitmap.ChangeTextureCorrect(inData.pTexture, false);
        bitmap.Apply(true);
        inData.pTextureBMP = bitmap;
    }

    public void SetHatchStage(int inStage, bool inSave)
    {
        if (inStage < 0 || inStage >= _HatchObjects.Length || _HatchObjects[inStage] == mObject)
            return;
        if (mObject != null)
            mObject.Active = false;
        mHatchStage = inStage;
        if (inSave && pData != null)
        {
            pData.SetAttrData(StageKey, inStage.ToString(CultureInfo.InvariantCulture), DataType.INT);
            pData.SaveData();
        }
        mObject = _HatchObjects[inStage];
        mObject.Active = true;
        // Scenes that only display the egg have a single object, which never breaks.
        var isAlone = _HatchObjects.Length == 1;
        var isOpening = !isAlone && inStage >= _HatchObjects.Length - 2;
        if (inStage < _HatchSFXs.Length && _HatchSFXs[inStage] != null)
        {
            mHatchChannel = SoundChannel.Play(_HatchSFXs[inStage], "EggHatchChannel", 0, true);
            if (mHatchChannel != null)
                mHatchChannel.pLoop = !isOpening;
        }
        if (!isOpening || mSavedEggTexture == null)
            mSavedEggTexture = pData?.pTexture;
        if (mSavedEggTexture == null)
            return;
        if (isAlone || inStage < _HatchObjects.Length - 1)
            Dress(mObject, mSavedEggTexture);
        else
        {
            foreach (var part in mShellParts)
                if (mObject.FindChild(part) is { } shell)
                    Dress(shell, mSavedEggTexture);
        }
    }

    /// <summary>Called every tick.</summary>
    public void DoUpdate()
    {
        if (mHatchTimer > 0 && (mHatchTimer -= Clock.Delta) <= 0)
        {
            mHatchTimer = 0;
            if (pMsgObject != null)
                pMsgObject.Send("OnEggBreakStart");
            SetHatchStage(_HatchObjects.Length - 1, false);
        }
        if (mRotateSpeed > 0 && mObject != null)
            mObject.Transform.Rotate(new Vector3(0, mRotateSpeed * Clock.Delta, 0));
    }

    /// <summary>Switches between the egg for painting and that of the current stage.</summary>
    public void SelectPaint(bool inShowPaintEgg, bool inDisablePaintEgg)
    {
        if (_PaintObject == null)
            return;
        if (inShowPaintEgg)
        {
            if (mHatchChannel != null)
                mHatchChannel.Pause();
            if (mObject != null && mObject != _PaintObject)
            {
                _PaintObject.Transform.Rotation = mObject.Transform.Rotation;
                mObject.Active = false;
            }
            mObject = _PaintObject;
            _PaintObject.Active = true;
            if (pData?.pTexture is { } texture)
                Dress(_PaintObject, texture);
        }
        else if (inDisablePaintEgg)
        {
            _PaintObject.Active = false;
            SetHatchStage(mHatchStage, false);
            if (mObject != null)
                mObject.Transform.Rotation = _PaintObject.Transform.Rotation;
        }
    }

    public void RestoreTexture()
    {
        if (mOriginal == null || pData?.pTextureBMP is not { } bitmap)
            return;
        bitmap.LoadPixels(mOriginal);
        bitmap.Apply(true);
    }

    public Color[] GetColorMap()
    {
        var colors = EggColors.FindMain(pData?.pTextureBMP?._Colors ?? []);
        foreach (var color in colors)
            Log.Info($"Egg color {color}");
        return colors;
    }

    public void DoHatch()
    {
        SetHatchStage(m_BigEyeSate, false);
        mRotateSpeed = 0;
        mHatchTimer = Trembling;
    }

    public void SetRotate(float inSpeed) => mRotateSpeed = inSpeed;

    public void NextEggStage()
    {
        if (mHatchStage <= 2)
            SetHatchStage(mHatchStage + 1, true);
    }

    public void OnDisable()
    {
        if (pInstance == this)
            pInstance = null;
    }

    private static RaisedPetTypeInfo? FindType(int type) =>
        RaisedPetManager.pConfigData is { } config ? config.FindRaisedPetTypeInfo(type) : null;

    internal static void Dress(SceneObject egg, Texture texture)
    {
        foreach (var renderer in egg.GetAllBelow<Renderer>(inactive: true))
        foreach (var material in renderer.Materials)
            if (material.Name.StartsWith(Skin, StringComparison.Ordinal))
                material.MainTexture = texture;
    }
}
