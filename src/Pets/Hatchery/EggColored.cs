namespace DEZidaz.Pet.Hatching;

using System.Collections;
using DEZidaz.Graphics;
using DEZidaz.ImageData;

/// <summary>Displays the incubating egg with its painting, in the hatchery and in the barn.</summary>
public class EggColored : ObjectStatus
{
    /// <summary>Area of the shell's texture that shows the painting, for an egg in hand.</summary>
    private static readonly Rect mFront = new(0, 57, 199, 199);

    public EggulatorEgg _Egg = new();
    public RaisedPetStage[] _AllowedStages = [];

    protected override void OnEnable()
    {
        base.OnEnable();
        _Egg.mObject = null;
        StartRoutine(PaintEgg());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        foreach (var stage in _Egg._HatchObjects)
            if (stage != null)
                stage.Active = false;
        _Egg.OnDisable();
    }

    public void OnImageLoaded(ImageDataInstance? inImage)
    {
        // An egg with a picture slot that was never painted gets its default texture.
        if (inImage?.mIconTexture.OrNull() is { } picture && _Egg.pData is { pStage: RaisedPetStage.EGGINHAND } held)
            ShowInHand(held, picture);
        else
            _Egg.OnImageLoaded(inImage);
        pIsReady = true;
    }

    // Without a pet or a picture there is nothing to load: report ready, so that the level can start.
    private IEnumerator PaintEgg()
    {
        while (RaisedPetManager.pCurPetData == null)
        {
            if (RaisedPetManager.pIsReady)
                pIsReady = true;
            yield return null;
        }
        var current = RaisedPetManager.pCurPetData;
        var data =
            Array.IndexOf(_AllowedStages, current.pStage) < 0
                ? Nest.FindEgg()
                : RaisedPetData.GetCurrentInstance(current.PetTypeID);
        if (data?.ImagePosition != null)
        {
            _Egg.Init(data, Owner);
            yield break;
        }
        pIsReady = true;
        if (data != null)
            _Egg.ShowAsItCame(data);
    }

    private void ShowInHand(RaisedPetData data, Texture picture)
    {
        _Egg.SetHatchStage(0, false);
        if (
            _Egg.mObject == null
            || _Egg.mObject.GetBelow<Renderer>()?.Material.OrNull() is not { } material
            || material.MainTexture == null
        )
            return;
        EggulatorEgg.Wear(data, material.MainTexture);
        var stored = new Bitmap(picture);
        stored.SetBlendMode(BlendOp.REPLACE, BlendOp.REPLACE, RepeatMode.STAMP);
        stored.BlitTo(data.pTextureBMP!, new Rect(0, 0, stored._Width, stored._Height), mFront);
        data.pTextureBMP!.Apply(true);
        material.MainTexture = data.pTexture;
    }
}
