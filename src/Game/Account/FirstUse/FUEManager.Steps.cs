namespace DEZidaz;

/// <summary>Definitions of the steps, as a scene provides them.</summary>
public partial class FUEManager
{
    /// <summary>How a step changes a widget on the screen.</summary>
    public enum HUDWidgetState
    {
        DISABLE,
        ENABLE,
        VISIBLE,
        INVISIBLE,
        FLASH,
    }

    /// <summary>Step of the first-use flow, with one or more parts.</summary>
    [SceneRecord]
    public class FUEStep
    {
        /// <summary>Key under which the step is stored as completed; a step without one runs every time.</summary>
        public string _Id = "";

        /// <summary>True if the step is stored with the parent instead of the child.</summary>
        public bool _Parent;
        public List<FUESubStep> _SubStep = [];

        /// <summary>True to leave the step out in this run.</summary>
        public bool pIgnore { get; set; }

        /// <summary>True to run the step without storing it as completed.</summary>
        public bool pSkip { get; set; }
    }

    /// <summary>Part of a step: loads a scene, or else a template, or else runs its calls.</summary>
    [SceneRecord]
    public class FUESubStep
    {
        public string _Id = "";

        /// <summary>True to complete as soon as everything is loaded or called.</summary>
        public bool _AutoComplete;
        public string _SceneName = "";
        public string _TemplateURL = "";
        public bool _ShowLoadScreen;
        public List<HudAction> _WidgetActions = [];
        public CallList _StepEvent = new();
    }

    /// <summary>Widget that is changed at the start of a step.</summary>
    [SceneRecord]
    public class HudAction
    {
        public string _ItemName = "";
        public HUDWidgetState _Action;
    }
}
