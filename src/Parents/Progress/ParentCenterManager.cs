namespace DEZidaz.ParentCenter;

using System.Collections;

/// <summary>Fetches how each child gets on and tells all pages of the room.</summary>
public class ParentCenterManager : Singleton<ParentCenterManager>
{
    private const string Record = "Global";

    public LocaleString _ProgressText = new("New Progress Report for {0} available.");
    public LocaleString _ProgressTitleText = new("Progress Available!");
    public LocaleString _ProductDataErrorText = new("[Review]Server product data Error");

    /// <summary>Set when a child has done something new.</summary>
    public string m_KeyChildProgress = "Lesson_Progress";

    /// <summary>Where the avatar stands.</summary>
    public Transform? _AvatarMarker;

    private readonly Dictionary<string, UserProductMap> mUserProductMap = [];

    /// <summary>Gets each tree that shall be shown.</summary>
    public event Action<UserProductMap>? OnUserProductMapLoaded;

    /// <summary>The id of the child whose tree was asked for last.</summary>
    public string pCurrentSelectedChild { get; private set; } = "";

    /// <summary>The map that a child is in.</summary>
    public static UserProductMap? GetCurrentMap(UserProductMap root) => root.SubGroup?.Find(map => !map.IsCompleted()) ?? root.SubGroup?.LastOrDefault();

    /// <summary>The maps that a child has seen.</summary>
    public static List<UserProductMap> GetPastMap(UserProductMap root) => [.. (root.SubGroup ?? []).Take(root.GetNumSubProductCompleted() + 1)];

    /// <summary>Lists the family's children; chosen is the named one, or who logged in last.</summary>
    public static void PopulateChildSelection(UIDropDown dropDown, string selected = "")
    {
        dropDown._Menu.ClearChildren();
        var children = LoginManager.pParentInfo?.ChildList ?? [];
        foreach (var child in LoginManager.pLoginAsGuest ? children.Take(1) : children)
        {
            var entry = dropDown._Menu.AddWidget((LoginManager.pLoginAsGuest ? LoginManager.GetUserName() : child.UserName) ?? "");
            entry.pText = entry.Name;
            entry.pData = child.UserID;
        }
        var last = StoredSettings.GetText(LoginManager.LastChildKey + LoginManager.pParentInfo?.UserID);
        var entries = dropDown._Menu.pChildWidgets;
        dropDown.pSelectedWidget = selected.Length > 0 ? entries.Find(entry => entry.Name == selected) : entries.Find(entry => entry.pData as string == last) ?? entries.FirstOrDefault();
    }

    /// <summary>Shows the child that plays.</summary>
    public void LoadUserProductMap()
    {
        if (UserProductMap.pProductMapData is { } tree) OnUserProductMapLoaded?.Invoke(tree);
        else StartRoutine(LoadOwnTree());
    }

    /// <summary>Shows any child of the family.</summary>
    public void GetChildUserProductMap(string userID)
    {
        pCurrentSelectedChild = userID;
        if (mUserProductMap.TryGetValue(userID, out var tree))
        {
            OnUserProductMapLoaded?.Invoke(tree);
            return;
        }
        UICursorManager.ShowExclusiveLoadingGear(true);
        ContentService.GetUserProductDetailByUserID(userID, UserProductMapLoadedEventHandler, userID);
    }

    public void OnLogout() => LoginManager.LoginAgain();

    protected override void Start()
    {
        base.Start();
        PairDataConfig.pInstance?.Load(Record, OnPairDataLoaded, null);
        LoadUserProductMap();
        ResourceManager.DestroyLoadScreen();
        if (_AvatarMarker != null) AvAvatar.SetPosition(_AvatarMarker.Position);
    }

    private void OnPairDataLoaded(PairData? data, object? userData)
    {
        if (this == null || data?.GetBoolValue(m_KeyChildProgress, false) != true) return;
        GameUtilities.DisplayGenericDB("PfUIGenericDB", string.Format(System.Globalization.CultureInfo.CurrentCulture, _ProgressText.GetLocalizedString(), LoginManager.GetUserName()),
            _ProgressTitleText.GetLocalizedString(), Owner, "OnGenericDBConfirm", "", "", "", true);
        data.SetValueAndSave(m_KeyChildProgress, "False");
    }

    private IEnumerator LoadOwnTree()
    {
        var tree = new Reply<UserProductMap>(hear => ContentService.GetUserProductDetail(null, hear, null));
        yield return tree.pEnd;
        if (tree.pResult != null) OnUserProductMapLoaded?.Invoke(tree.pResult);
        else ShowDataError();
    }

    private void UserProductMapLoadedEventHandler(string inType, ServiceEvent inEvent, float inProgress, object? inObject, object? inUserData)
    {
        if (inEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR)) return;
        UICursorManager.ShowExclusiveLoadingGear(false);
        if (this == null) return;
        if (inObject is not UserProductMap { SubGroup.Count: > 0 } tree)
        {
            ShowDataError();
            return;
        }
        tree.Trim();
        mUserProductMap[(string)inUserData!] = tree;
        // Somebody may have chosen another child meanwhile.
        if (pCurrentSelectedChild == inUserData as string) OnUserProductMapLoaded?.Invoke(tree);
    }

    private void ShowDataError() => GameUtilities.DisplayGenericDB("PfUIGenericDB", _ProductDataErrorText.GetLocalizedString(), "", Owner, nameof(OnLogout), "", "", "", true);
}
