namespace DEZidaz.Pet;

/// <summary>Creates and updates the display of the current pet's needs in the avatar's toolbar.</summary>
internal sealed class PetBars(RaisedPetManager manager)
{
    public void Show(RaisedPet? pet)
    {
        if (
            manager.pPetMeter is { } old
            && (manager._MeterPaused || pet == null || old.Owner.Name != FindTemplate(pet))
        )
        {
            StageObject.Destroy(old.Owner);
            manager.pPetMeter = null;
        }
        if (pet == null)
            return;
        pet.pMeterPaused = manager._MeterPaused;
        pet._UseMeterAutoSaving = manager._UseMeterAutoSaving;
        pet._MeterAutoSaveFrequency = manager._MeterAutoSaveFrequency;
        // Without a toolbar there is no room for the bars.
        if (!manager._MeterPaused && manager.pPetMeter == null && AvAvatar.pToolbar != null)
            Make(FindTemplate(pet), pet.pData!.PetTypeID);
        if (manager.pPetMeter is not { } bars)
            return;
        bars.SetPetName(pet.pData!.Name ?? "");
        pet.SetMeterUI(bars);
        pet.SyncAllMeterDisplay();
        bars.pVisible = !manager.m_UpdateMeterVisibilityOnPetSleep || !pet.pData.pIsSleeping;
    }

    /// <summary>Template name of the display; empty if the pet's kind isn't known.</summary>
    private static string FindTemplate(RaisedPet pet) => pet.pTypeInfo?.GetMeterUIName(pet.pIsEggling) ?? "";

    private void Make(string template, int type)
    {
        if (template.Length == 0)
        {
            ZVDebug.LogError("The name of the meter widget's template is not set for pet type " + PetTexts.Write(type));
            return;
        }
        var found = ResourceManager.LoadAssetFromResources<Template>(template);
        if (found == null)
            return;
        var widget = found.Copy(AvAvatar.pToolbar!);
        widget.Name = template;
        manager.pPetMeter = widget.Get<UiPetMeter>();
        manager.pPetMeter?.AttachToToolbar();
    }
}
