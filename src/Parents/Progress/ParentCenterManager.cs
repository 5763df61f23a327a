namespace DEZidaz.ParentCenter;

using System.Collections;

/// <summary>Manager of the parents' area: loads each child's progress, and passes it on to all pages.</summary>
public class ParentCenterManager : Singleton<ParentCenterManager>
{
    private const string Record = "Global";

    public LocaleString _ProgressText = new("New Progress Report for {0} available.");
    public LocaleString _ProgressTitleText = new("Progress Available!");
    public LocaleString _ProductDataErrorText = new("[Review]Server product data Error");

    /// <summary>Key of the flag that is set when a child has made progress.</summary>
    public string m_KeyChildProgress = "Lesson_Progress";

    /// <summary>Position of the avatar.</summary>
    public Transform? _AvatarMarker;

    private readonly Dictionary<string, UserProductMap> mUserProductMap = [];

    /// <summary>ID of the child whose progress is shown.</summary>
    private string mShownChild = "";

    /// <summary>Raised with the selected child's lessons; null if they couldn't be loaded, so the pages keep the previous child.</summary>
    public event Action<UserProductMap?>? OnUserProductMapLoaded;

    /// <summary>ID of the child whose progress was requested last.</summary>
    public string pCurrentSelectedChild { get; private set; } = "";

    /// <summary>Name of the selected child, or an empty string if it is unknown.</summary>
    public string pCurrentChildName =>
        (
            LoginManager.pLoginAsGuest
                ? LoginManager.GetUserName()
                : LoginManager.pParentInfo?.ChildList?.Find(child => child.UserID == pCurrentSelectedChild)?.UserName
        ) ?? "";

    /// <summary>Returns the land that a child is in.</summary>
    public static UserProductMap? GetCurrentMap(UserProductMap root) =>
        root.SubGroup?.Find(map => !map.IsCompleted()) ?? root.SubGroup?.LastOrDefault();

    /// <summary>Returns all lands that a child has reached.</summary>
    public static List<UserProductMap> GetPastMap(UserProductMap root) =>
        [.. (root.SubGroup ?? []).Take(root.GetNumSubProductCompleted() + 1)];

    /// <summary>Fills a menu with the family's children, and selects the named one, the one on the other pages, or the first.</summary>
    /// <param name="dataOf">Returns the data for an entry; by default the child's ID.</param>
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
        // The same child as in LoadUserProductMap, which may be called later.
        var shown = pInstance is { pCurrentSelectedChild: { Length: > 0 } chosen } ? chosen : last;
        var index =
            selected.Length > 0
                ? children.FindIndex(child => child.UserName == selected)
                : Math.Max(children.FindIndex(child => child.UserID == shown), 0);
        dropDown.pSelectedWidget = dropDown._Menu.pChildWidgets.ElementAtOrDefault(index);
    }

    /// <summary>Shows the progress of the active child; without one, of the child who played last.</summary>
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

    /// <summary>Shows the progress of any child of the family.</summary>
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

    /// <summary>Called when a child has moved to another school year. Its progress in the former year is kept.</summary>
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
            // The server has credited the rewards that the child hadn't collected yet.
            Money.UpdateMoneyFromServer();
            CommonInventoryData.ReInit();
        }
        if (pCurrentSelectedChild == userID)
            GetChildUserProductMap(userID);
    }

    /// <summary>Called when a child has been removed: all pages show another one.</summary>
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
        // The parent may have selected another child in the meantime.
        if (child != pCurrentSelectedChild)
            return;
        if (tree is { SubGroup.Count: > 0 })
        {
            mShownChild = child;
            OnUserProductMapLoaded?.Invoke(tree);
            return;
        }
        // If there is no other child whose progress can stay on the screen, the parent is logged out.
        if (mShownChild.Length > 0)
            GameUtilities.Tell(_ProductDataErrorText.GetLocalizedString());
        else
            GameUtilities.Tell(this, _ProductDataErrorText.GetLocalizedString(), OnLogout);
        pCurrentSelectedChild = mShownChild;
        OnUserProductMapLoaded?.Invoke(null);
    }
}
