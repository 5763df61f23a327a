namespace DEZidaz.Pet.Hatching;

using DEZidaz.Graphics;
using DEZidaz.ImageData;

/// <summary>
/// Screen for painting an egg, with a brush that draws bands around it or by filling it. Autosaves after each stroke.
/// </summary>
public class UIEggPaint : UI
{
    public const string Cursor = "Custom";

    private const string Strokes = "EggFreePaint";
    private const float Reach = 10;

    /// <summary>
    /// Seconds without a stroke until the painting is saved, and the timeout for taking the egg's picture.
    /// </summary>
    private const float Rest = .4f;
    private const float PictureTimeout = 5;

    /// <summary>
    /// Seconds in which taps are ignored at the start and after a dialog, so that the second tap of a double tap doesn't
    /// paint.
    /// </summary>
    private const float DoubleTap = .5f;

    /// <summary>Greatest difference between two colors that look the same, over all channels.</summary>
    private const float Alike = .15f;

    /// <summary>Brightness from which a color counts as light.</summary>
    private const float Light = .75f;

    public SoundClip? _ColorSelect;
    public SoundClip? _Music;
    public Camera _Camera;
    public SceneObject? _HatchParticles;
    public EggManager _EggManager;
    public string _PaintEggTag = "Paint";
    public UIWidget? m_BtnExit;
    public UIWidget m_BtnHatch;
    public UIWidget? m_BtnHelp;
    public UIWidget? m_BtnReset;
    public bool m_DisableEggOnPaintDone;
    public UIColorPicker m_UIColorPicker;

    private Vector3 mOldmPos;
    private SoundChannel? mFreePaintChannel;
    private bool mSnPaused;
    private IdleManager? mIdleManager;
    private bool mExitScene;
    private bool mIsIntroVOCompleted;
    private bool mIsUnsaved;

    /// <summary>True while a finger is down that already was when the screen opened.</summary>
    private bool mIsHeldFromBefore;
    private string? mFormerMark;
    private double mOpened;

    [NotInScene]
    public UIEggPaintMenu? mMenu { get; set; }

    [NotInScene]
    public UIWidget? mCustomCursor { get; private set; }

    /// <summary>True if the egg was painted, so that the pet gets its colors.</summary>
    [NotInScene]
    public bool mIsDirty { get; set; }

    /// <summary>The brush's bitmap in the selected color.</summary>
    [NotInScene]
    public Bitmap? mStamp { get; set; }

    public void SetVisibility(bool inVisible, bool inDisablePaintEgg)
    {
        Owner.Active = inVisible;
        _EggManager.pEgg.SelectPaint(inVisible, inDisablePaintEgg);
        if (_HatchParticles != null)
            _HatchParticles.Active = inVisible;
        if (inVisible)
        {
            if (mIsIntroVOCompleted)
                UICursorManager.SetCursor(Cursor, true);
            if (_Music != null && SoundChannel.Play(_Music, SoundChannel.MusicPool, true) is { } music)
                music.pLoop = true;
            if (mIdleManager != null)
                mIdleManager.StartIdles();
            if (mMenu != null)
                mMenu.SetVisibility(true);
            return;
        }
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        SoundChannel.StopPool(SoundChannel.MusicPool);
        if (mIdleManager != null)
            mIdleManager.StopIdles();
        StopStroke();
        Keep();
    }

    public void OnIntroVOComplete()
    {
        UICursorManager.SetCursor(Cursor, true);
        mIsIntroVOCompleted = true;
    }

    public void OnColorSelected(Color inColor)
    {
        if (mMenu != null)
            mMenu.GenerateColorStamp(inColor);
        mOldmPos = default;
        Effects.Play(_ColorSelect);
    }

    /// <summary>Called when the egg's picture has been taken; null if it failed or timed out.</summary>
    public void OnPostTakePicture(Texture? inPicture)
    {
        CancelCalls(nameof(OnPictureLate));
        if (mExitScene)
            ExitUI();
        else
            pState = WidgetState.INTERACTIVE;
    }

    public void OnPictureLate() => OnPostTakePicture(null);

    public virtual void ExitUI()
    {
        mExitScene = false;
        SetVisibility(false, true);
        _EggManager.Exit();
    }

    public virtual void OnHatchSelected()
    {
        if (
            RaisedPetManager.pCurPetData is { pStage: RaisedPetStage.HATCHING } egg
            && ServerTime.pCurrentTime >= egg.pHatchEndTime
        )
            InitHatch();
        else
            InitHatchPuzzle();
    }

    public virtual void InitHatchPuzzle() { }

    public virtual void InitHatch() => OnEggSelected(RaisedPetManager.GetSavedRandomPetID());

    public void OnEggSelected(int inPetTypeID)
    {
        if (_EggManager.pData is not { } egg)
            return;
        if (inPetTypeID != egg.PetTypeID)
        {
            if (!RaisedPetData.pGrowStates.ContainsKey(inPetTypeID))
            {
                // No pet of this type can hatch: go back to painting.
                Log.Error($"There are no growth states for pets of type {inPetTypeID}.");
                SetVisibility(true, true);
                return;
            }
            RaisedPetData.ResetActivePets(egg.PetTypeID);
            RaisedPetManager.pCurrentPetType = inPetTypeID;
            egg.PetTypeID = inPetTypeID;
        }
        _EggManager.DoHatch();
    }

    public void CheatHatch()
    {
        SetVisibility(false, true);
        if (mMenu != null)
            mMenu.SetVisibility(false);
        InitHatch();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        mIdleManager = Get<IdleManager>();
        m_UIColorPicker.OnColorSelected += OnColorSelected;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        mOpened = Clock.Game;
        mIsHeldFromBefore = ZVInput.GetMouseButton(0);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_BtnExit)
            Leave();
        else if (widget == m_BtnReset)
            Reset();
        else if (widget == m_BtnHelp && mIdleManager != null)
            mIdleManager.OnIdlePlay();
        else if (widget == m_BtnHatch)
        {
            StopStroke();
            SetVisibility(false, m_DisableEggOnPaintDone);
            if (mMenu != null)
                mMenu.SetVisibility(false);
            OnHatchSelected();
        }
        else if (widget == _BackButton)
        {
            if (_EggManager._MsgObject != null)
                _EggManager._MsgObject.Send("OnStepBack");
            UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        }
    }

    protected override void Update()
    {
        base.Update();
        if (!pVisible || pState == WidgetState.DISABLED)
            return;
        UICursorManager.pVisibility = true;
        mCustomCursor = UICursorManager.FindCursorItem(Cursor);
        mIsHeldFromBefore &=
            !ZVInput.GetMouseButtonDown(0) && (ZVInput.GetMouseButton(0) || ZVInput.GetMouseButtonUp(0));
        if (_GlobalExclusiveUI != null || mIsHeldFromBefore)
        {
            // Neither a tap on a dialog nor a hand that still holds a piece of the puzzle may paint the egg behind it.
            StopStroke();
            mOpened = Clock.Game;
        }
        if (mMenu == null || mStamp == null || pState != WidgetState.INTERACTIVE || Clock.Game < mOpened + DoubleTap)
            return;
        if (ZVInput.GetMouseButton(0) && FindEgg() != null)
        {
            m_UIColorPicker._ColorPaletteMenu.TakeAlong(Inputs.PointerNumber);
            mMenu.TakeAlong(Inputs.PointerNumber);
        }
        if (mMenu.IsFreePaint() && ZVInput.GetMouseButton(0))
            Stroke();
        else if (!mMenu.IsFreePaint() && ZVInput.GetMouseButtonUp(0))
            Fill();
        if (ZVInput.GetMouseButtonUp(0))
            StopStroke();
    }

    /// <summary>Also saves when the child leaves right after a stroke.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        Keep();
    }

    // Also saves when the window is closed.
    protected override void OnQuit() => Keep();

    /// <summary>Saves the painting if it has changed.</summary>
    public void Keep()
    {
        if (!mIsUnsaved || _EggManager.pData is not { } egg || _EggManager.pIsHatching)
            return;
        mIsUnsaved = false;
        // Saved without a callback to the record: a response after the hatching would make the painting the pet's coat.
        ImageData.Save(ImageData.IMAGE_TYPE_RAISEDPET, egg.ImagePosition!.Value, egg.pTexture);
        ImageData.UpdateImages(ImageData.IMAGE_TYPE_RAISEDPET);
        egg.SaveDataReal();
    }

    // Paints a band all around the egg at the height of the finger.
    private void Stroke()
    {
        var finger = ZVInput.mousePosition;
        if (MathF.Abs(finger.Y - mOldmPos.Y) <= mMenu!._Tools[mMenu._SelectedToolIdx]._Spacing)
            return;
        if (FindEgg() is not { } hit)
        {
            if (mFreePaintChannel == null || mSnPaused)
                return;
            mFreePaintChannel.Pause();
            mSnPaused = true;
            return;
        }
        if (mFreePaintChannel == null)
        {
            mFreePaintChannel = SoundChannel.Play(mMenu._Tools[mMenu._SelectedToolIdx]._SFX, Strokes, true);
            if (mFreePaintChannel != null)
                mFreePaintChannel.pLoop = true;
        }
        else if (mSnPaused)
        {
            mFreePaintChannel.Play();
        }
        mSnPaused = false;
        mOldmPos = finger;
        var paper = _EggManager.pData!.pTextureBMP!;
        var mark = mMenu._Tools[mMenu._SelectedToolIdx]._CoatMark;
        var top = (int)(hit.TextureCoordinate.Y * paper._Height) - mStamp!._Height / 2;
        var stamp =
            mark.Length > 0 && IsMostly(mMenu._Color, paper, top, top + mStamp._Height) ? MakeShade(mStamp) : mStamp;
        stamp.SetConstant(Color.White);
        stamp.SetBlendMode(BlendOp.USEALPHA, BlendOp.FROMCONSTANT, RepeatMode.STAMP);
        stamp.BlitTo(paper, new Rect(0, 0, stamp._Width, stamp._Height), new Rect(0, top, paper._Width, stamp._Height));
        if (mark.Length > 0)
            KeepMark(mark);
        ShowPainting(paper);
    }

    /// <summary>True if most of the egg between two rows of pixels has a color, so that a pattern in this color would be invisible.</summary>
    private static bool IsMostly(Color color, Bitmap paper, int top, int bottom)
    {
        var rows = paper._Colors.AsSpan(
            (Math.Clamp(top, 0, paper._Height) * paper._Width)..(Math.Clamp(bottom, 0, paper._Height) * paper._Width)
        );
        var same = 0;
        foreach (var pixel in rows)
            if (MathF.Abs(pixel.R - color.R) + MathF.Abs(pixel.G - color.G) + MathF.Abs(pixel.B - color.B) < Alike)
                same++;
        return same * 2 > rows.Length;
    }

    /// <summary>Returns a stamp in a lighter shade of its color, or in a darker one if that is already light.</summary>
    private static Bitmap MakeShade(Bitmap stamp) =>
        new(stamp._Name, stamp._Width, stamp._Height, false, default)
        {
            _Colors = Array.ConvertAll(stamp._Colors, color =>
                (
                    color.Brightness < Light
                        ? Color.Lerp(color, Color.White, .5f)
                        : Color.Lerp(color, Color.Black, .25f)
                ).WithAlpha(color.A)
            ),
        };

    private void Fill()
    {
        if (FindEgg() == null)
            return;
        var paper = _EggManager.pData!.pTextureBMP!;
        mStamp!.SetBlendMode(BlendOp.REPLACE, BlendOp.REPLACE, RepeatMode.REPEAT);
        mStamp.BlitTo(
            paper,
            new Rect(0, 0, mStamp._Width, mStamp._Height),
            new Rect(0, 0, paper._Width, paper._Height)
        );
        KeepMark("");
        ShowPainting(paper);
        Effects.Play(mMenu!._Tools[mMenu._SelectedToolIdx]._SFX);
    }

    private void ShowPainting(Bitmap paper)
    {
        paper.Apply(true);
        mIsDirty = true;
        mIsUnsaved = true;
        CancelCalls(nameof(Keep));
        CallLater(nameof(Keep), Rest);
    }

    private void KeepMark(string mark)
    {
        mFormerMark ??= _EggManager.pData!.FindAttrData(PetCoat.Mark)?.Value ?? "";
        _EggManager.pData!.SetAttrData(PetCoat.Mark, mark, DataType.STRING);
    }

    private RayHit? FindEgg() =>
        _EggManager.pData?.pTextureBMP != null
        && PhysicsWorld.Ray(_Camera.ScreenRay(Inputs.PointerPosition), out var hit, Reach)
        && hit.Collider.Owner.Tag == _PaintEggTag
            ? hit
            : null;

    private void StopStroke()
    {
        if (mFreePaintChannel != null)
            mFreePaintChannel.Stop();
        mFreePaintChannel = null;
        mSnPaused = false;
        mOldmPos = default;
    }

    private void Reset()
    {
        _EggManager.pEgg.RestoreTexture();
        if (mFormerMark != null)
            KeepMark(mFormerMark);
        // A painting from an earlier visit counts as well.
        mIsDirty = _EggManager.pEgg.pWasPainted;
        mIsUnsaved = true;
        Keep();
    }

    private void Leave()
    {
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        if (!mIsDirty || _EggManager.pEgg.mObject == null)
        {
            ExitUI();
            return;
        }
        mIsUnsaved = true;
        Keep();
        pState = WidgetState.NOT_INTERACTIVE;
        mExitScene = true;
        CallLater(nameof(OnPictureLate), PictureTimeout);
        RaisedPetManager.pInstance?.TakePicture(_EggManager.pEgg.mObject, Owner);
    }
}
