namespace DEZidaz;

/// <summary>Loads a template from an archive and puts a copy of it into the scene.</summary>
public static class ObjectTemplateLoader
{
    /// <summary>Called with the copy (null after a failure) and the user data of the request.</summary>
    public delegate void LoadEventHandler(SceneObject? inObject, object? inUserData);

    /// <summary>Loads the template at "archive/folder/asset". The callback is called exactly once.</summary>
    public static void Load(
        string? url,
        LoadEventHandler? callback,
        bool showExclusiveLoadingGear = false,
        object? userData = null
    )
    {
        if (url?.Split('/') is not [var archive, var folder, var asset])
        {
            ZVDebug.LogError("Invalid resourceName!");
            callback?.Invoke(null, userData);
            return;
        }
        if (showExclusiveLoadingGear)
            UICursorManager.ShowExclusiveLoadingGear(true, new Color(0, 0, 0, .5f));
        var data = new TemplateLoaderData(callback, userData, showExclusiveLoadingGear);
        ResourceManager.LoadAssetFromBundle(
            archive + "/" + folder,
            asset,
            Loaded<Template>.Then(template => OnLoaded(url, data, template)),
            typeof(Template)
        );
    }

    private static void OnLoaded(string url, TemplateLoaderData data, Template? template)
    {
        var copy = template == null ? null : template.Copy();
        if (data._ShowLoadingGear)
            UICursorManager.ShowExclusiveLoadingGear(false);
        data._Callback?.Invoke(copy, data._UserData);
        ResourceManager.Unload(url, inSplitURL: true);
    }

    private sealed record TemplateLoaderData(LoadEventHandler? _Callback, object? _UserData, bool _ShowLoadingGear);
}
