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

    /// <summary>The id of the child whose tree was shown last.</summary>
    private string mShownChild = "";

    /// <summary>Gets each tree that shall be shown: always that of the child whom all pages look at now. None if it can't be had; then they go on with the one before.</summary>
    public event Action<UserProductMap?>? OnUserProductMapLoaded;

    /// <summary>The id of the child whose tree was asked for last.</summary>
    public string pCurrentSelectedChild { get; private set; } = "";

    /// <summary>The map that a child is in.</summary>
    public static UserProductMap? GetCurrentMap(UserProductMap root) =>
        root.SubGroup?.Find(map => !map.IsCompleted()) ?? root.SubGroup?.LastOrDefault();

    /// <summary>The maps that a child has seen.</summary>
    public static List<UserProductMap> GetPastMap(UserProductMap root) =>
        [.. (root.SubGroup ?? []).Take(root.GetNumSubProductCompleted() + 1)];

    /// <summary>Lists the family's children, first who logged in last. Chosen is the named one, or whom the other pages look at, or the first.</summary>
    /// <param name="dataOf">What an entry holds; without it the child's id.</param>
    public static void PopulateChildSelection(
        UIDropDown dropDown,
        string selected = "",
        Func<UserLoginInfo, object?>? dataOf = null
    )
    {
        dropDown._Menu.ClearChildren();
        var children = LoginManager.pParentInfo?.ChildList ?? [];
        if (LoginManager.pLoginAsGuest)
            children = children[..Math.Min(children.Count, 1)];
        var last = LoginManager.pChildID.Length > 0 ? LoginManager.pChildID : LoginManager.pLastChildID;
        children = [.. children.OrderByDescending(child => child.UserID == last)];
        foreach (var child in children)
        {
            var entry = dropDown._Menu.AddWidget(
                (LoginManager.pLoginAsGuest ? LoginManager.GetUserName() : child.UserName) ?? ""
            );
            entry.pText = entry.Name;
            entry.pData = dataOf == null ? child.UserID : dataOf(child);
        }
        // As in LoadUserProductMap, which may come later.
        var shown = pInstance is { pCurrentSelectedChild: { Length: > 0 } chosen } ? chosen : last;
        var index =
            selected.Length > 0
                ? children.FindIndex(child => child.UserName == selected)
                : Math.Max(children.FindIndex(child => child.UserID == shown), 0);
        dropDown.pSelectedWidget = dropDown._Menu.pChildWidgets.ElementAtOrDefault(index);
    }

    /// <summary>Shows the child that plays; without one, who played last.</summary>
    public void LoadUserProductMap()
    {
        if (LoginManager.pChildID.Length == 0 && LoginManager.pParentInfo?.ChildList is [var first, ..] children)
        {
            var last = children.Find(child => child.UserID == LoginManager.pLastChildID);
            GetChildUserProductMap((last ?? first).UserID ?? "");
            return;
        }
        pCurrentSelectedChild = LoginManager.pChildID;
        if (UserProductMap.pProductMapData is { } tree)
            Show(pCurrentSelectedChild, tree);
        else
            StartRoutine(LoadOwnTree());
    }

    /// <summary>Shows any child of the family.</summary>
    public void GetChildUserProductMap(string userID)
    {
        pCurrentSelectedChild = userID;
        if (mUserProductMap.TryGetValue(userID, out var tree))
        {
            Show(userID, tree);
            return;
        }
        UICursorManager.ShowExclusiveLoadingGear(true);
        ContentService.GetUserProductDetailByUserID(
            userID,
            Reply<UserProductMap>.Then(loaded => UserProductMapLoadedEventHandler(userID, loaded)),
            null
        );
    }

    /// <summary>A child has other lessons from now on. What it did in its former year stays with that.</summary>
    public void OnSchoolYearChanged(string userID)
    {
        mUserProductMap.Remove(userID);
        AssignmentHandler.AskAgain(userID);
        if (userID == LoginManager.pChildID)
        {
            ProductSettingsZVQ.BecomeEditionOf(LoginManager.GetGrade(userID));
            UserProductMap.Reset();
            Map.LeaveYear();
            AchievementManager.ResetData();
            // What waited in the lighthouse is the child's now.
            Money.UpdateMoneyFromServer();
            CommonInventoryData.ReInit();
        }
        if (pCurrentSelectedChild == userID)
            GetChildUserProductMap(userID);
    }

    /// <summary>All pages go on with one who is still there.</summary>
    public void OnChildRemoved(string userID)
    {
        mUserProductMap.Remove(userID);
        if (pCurrentSelectedChild == userID && LoginManager.pParentInfo?.ChildList is [{ UserID: { } first }, ..])
            GetChildUserProductMap(first);
    }

    public void OnLogout() => LoginManager.LoginAgain();

    protected override void Start()
    {
        base.Start();
        PairDataConfig.pInstance?.Load(Record, OnPairDataLoaded, null);
        LoadUserProductMap();
        ResourceManager.DestroyLoadScreen();
        if (_AvatarMarker != null)
            AvAvatar.SetPosition(_AvatarMarker.Position);
    }

    private void OnPairDataLoaded(PairData? data, object? userData)
    {
        if (this == null || data?.GetBoolValue(m_KeyChildProgress, false) != true)
            return;
        GameUtilities.Tell(
            string.Format(
                System.Globalization.CultureInfo.CurrentCulture,
                _ProgressText.GetLocalizedString(),
                LoginManager.GetUserName()
            ),
            _ProgressTitleText.GetLocalizedString()
        );
        data.SetValueAndSave(m_KeyChildProgress, "False");
    }

    private IEnumerator LoadOwnTree()
    {
        var child = pCurrentSelectedChild;
        var tree = new Reply<UserProductMap>(hear => ContentService.GetUserProductDetail(null, hear, null));
        yield return tree.pEnd;
        tree.pResult?.Trim();
        Show(child, tree.pResult);
    }

    private void UserProductMapLoadedEventHandler(string child, UserProductMap? tree)
    {
        UICursorManager.ShowExclusiveLoadingGear(false);
        if (this == null)
            return;
        if (tree is { SubGroup.Count: > 0 })
        {
            tree.Trim();
            mUserProductMap[child] = tree;
        }
        Show(child, tree);
    }

    private void Show(string child, UserProductMap? tree)
    {
        // The parent may have chosen another child meanwhile.
        if (child != pCurrentSelectedChild)
            return;
        if (tree is { SubGroup.Count: > 0 })
        {
            mShownChild = child;
            OnUserProductMapLoaded?.Invoke(tree);
            return;
        }
        // If another child's page is shown, the parent stays there.
        if (mShownChild.Length > 0)
            GameUtilities.Tell(_ProductDataErrorText.GetLocalizedString());
        else
            GameUtilities.Tell(this, _ProductDataErrorText.GetLocalizedString(), OnLogout);
        pCurrentSelectedChild = mShownChild;
        OnUserProductMapLoaded?.Invoke(null);
    }
}
