namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Settings in the scene for each mode: which screens and widgets are visible, and which can be touched.</summary>
public partial class UITallyChart
{
    /// <summary>Changes that a mode can make to a screen or a widget.</summary>
    public enum Actions
    {
        None = 0,
        Enable = 1,
        Disable = 2,
        Visible = 3,
        Invisible = 4,
        EnableChildren = 5,
        DisableChildren = 6,
    }

    public static void ProcessUI(UIBase element, Actions action)
    {
        switch (action)
        {
            case Actions.Enable:
                element.pState = WidgetState.INTERACTIVE;
                break;
            case Actions.Disable:
                element.pState = WidgetState.DISABLED;
                break;
            case Actions.Visible or Actions.Invisible:
                element.pVisible = action == Actions.Visible;
                break;
            case Actions.EnableChildren or Actions.DisableChildren:
                var state = action == Actions.EnableChildren ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
                foreach (var child in element.pChildWidgets.Concat<UIBase>((element as UI).OrNull()?.pChildUIs ?? []))
                    child.pState = state;
                break;
        }
    }

    /// <summary>A widget, by its name, and the change to be made to it.</summary>
    [SceneRecord]
    public class Widget
    {
        public string m_Name = "";
        public Actions m_Action;

        public void DoAction(UITallyChart screen, UI parentUI)
        {
            if (parentUI.FindWidget(m_Name) is { } widget)
                ProcessUI(widget, m_Action);
        }
    }

    /// <summary>Changes to a screen and its widgets.</summary>
    [SceneRecord]
    public class UIActionMap
    {
        public UI? m_ParentUI;
        public Widget[] m_Widgets = [];
        public Actions m_Action;

        public void DoAction(UITallyChart screen)
        {
            if (m_ParentUI == null)
                return;
            foreach (var widget in m_Widgets)
                widget.DoAction(screen, m_ParentUI);
            ProcessUI(m_ParentUI, m_Action);
        }
    }

    /// <summary>All changes that one mode makes.</summary>
    [SceneRecord]
    public class GameModeUISetup
    {
        public GameMode m_Mode;
        public UIActionMap[] m_UIActionMap = [];

        public GameMode pMode => m_Mode;

        public void DoAction(UITallyChart screen)
        {
            foreach (var map in m_UIActionMap)
                map.DoAction(screen);
        }
    }
}
