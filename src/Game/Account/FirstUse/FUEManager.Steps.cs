namespace DEZidaz;

/// <summary>What a scene states about the steps.</summary>
public partial class FUEManager
{
    public enum HUDWidgetState
    {
        DISABLE,
        ENABLE,
        VISIBLE,
        INVISIBLE,
        FLASH,
    }

    [SceneRecord]
    public class FUEStep
    {
        /// <summary>Under this name it is stored as done; without one it comes again in every run.</summary>
        public string _Id = "";

        /// <summary>Stored with the parent instead of the child.</summary>
        public bool _Parent;
        public List<FUESubStep> _SubStep = [];

        /// <summary>Left out in this run.</summary>
        public bool pIgnore { get; set; }

        /// <summary>Run, but not stored as done.</summary>
        public bool pSkip { get; set; }
    }

    /// <summary>A scene, a template or calls; whatever comes first is done.</summary>
    [SceneRecord]
    public class FUESubStep
    {
        public string _Id = "";

        /// <summary>Ends once all is loaded or called.</summary>
        public bool _AutoComplete;
        public string _SceneName = "";
        public string _TemplateURL = "";
        public bool _ShowLoadScreen;
        public List<HudAction> _WidgetActions = [];
        public CallList _StepEvent = new();
    }

    [SceneRecord]
    public class HudAction
    {
        public string _ItemName = "";
        public HUDWidgetState _Action;
    }
}
