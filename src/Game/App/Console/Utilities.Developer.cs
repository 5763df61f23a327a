namespace DEZidaz;

using System.Reflection;

/// <summary>Debug helpers: reflection, an editor for fields, and log output.</summary>
public static partial class Utilities
{
    /// <summary>Indentation of each level in the editor for fields, in pixels.</summary>
    public const int TAB_SIZE = 20;

    private static List<Type>? mAllClassList;

    /// <summary>Returns all types in the assembly of the game.</summary>
    public static List<Type> GetAllClasses() => mAllClassList ??= [.. typeof(Utilities).Assembly.GetTypes()];

    /// <summary>Returns a type by its full name, or null.</summary>
    public static Type? GetType(string name) => GetAllClasses().FindLast(type => type.FullName == name);

    public static string GetFieldInfo(object instance) =>
        string.Concat(instance.GetType().GetFields().Select(field => $"{field.Name} {field.GetValue(instance)}, "));

    public static FieldInfo[] GetAllPublicPropeties(object obj) =>
        obj.GetType()
            .GetFields(BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static);

    /// <summary>Draws an editable row for each field of an object in the developers' view.</summary>
    public static void DrawPublicProperties(object obj, int indentLevel)
    {
        foreach (var field in GetAllPublicPropeties(obj))
            if (!field.IsDefined(typeof(NotInSceneAttribute)))
                DrawField(field, obj, indentLevel);
    }

    public static void DrawField(FieldInfo field, object obj, int indentLevel)
    {
        DeveloperView.BeginRow();
        DeveloperView.Label("", new Rect(0, 0, indentLevel * TAB_SIZE, 0));
        DeveloperView.Label(field.Name);
        DeveloperView.Label(field.FieldType.FullName ?? field.FieldType.Name);
        var shown = field.GetValue(obj)?.ToString() ?? "";
        var typed = DeveloperView.Field(shown, new Rect(0, 0, 200, 0));
        DeveloperView.EndRow();
        if (typed != shown)
            field.SetValue(obj, ConvertFrom(typed, field.FieldType));
    }

    public static void DumpDict(Dictionary<string, object?> dictionary)
    {
        foreach (var (key, value) in dictionary)
            Log.Info($"---------- Data received from client Key: {key} = {value}");
    }

    public static void DumpChangedVariableKeys(List<object?> keys)
    {
        foreach (var key in keys)
            Log.Warn($"@@@@@ ChangedKey: {key}");
    }

    public static void CreateOrOpenTable(Type type) => ZVDebug.Log(" inClass : " + type.Name);

    /// <summary>Logs in a parent without the usual service calls. Returns the token, or null after a failure.</summary>
    public static async Task<string?> GetAccountToken(string login, string pass)
    {
        var data = SerializeToString(
            new ParentLoginData
            {
                UserName = login,
                Password = pass,
                Locale = "en-US",
            }
        );
        var request = new WebRequest(
            $"{ProductConfig.pInstance?.AuthenticationServerV3URL?.TrimEnd('/')}/LoginParent",
            "POST"
        )
        {
            TimeoutSeconds = 15,
        };
        request.Form.Add(new("apiKey", ProductConfig.pApiKey));
        request.Form.Add(new("parentLoginData", TripleDES.EncryptUnicode(data, ProductConfig.pSecret) ?? ""));
        request.Send();
        while (!request.IsDone)
            await Task.Delay(20);
        return request.Error != null
            ? null
            : DecryptDeserializeFromXml<ParentLoginInfo>(DeserializeFromXml<string>(request.Text))?.ApiToken;
    }

    /// <summary>Loads a level. An empty name stands for the saved level or, without one, the previous one.</summary>
    public static void LoadLevel(string level)
    {
        if (level.Length == 0)
            level = UserState.GetSavedScene() ?? ResourceManager.pLastLevel;
        ResourceManager.LoadLevel(level);
    }
}
