namespace DEZidaz.AI;

/// <summary>Behavior subtree loaded from a template on first use.</summary>
public class AIBehavior_TemplateRef : AIBehavior
{
    /// <summary>Suffix that object paths into the tree expect on the copy's name.</summary>
    private const string CopyMark = "(Clone)";

    public string _TemplateName = "AI_Root_Pet";

    [Living]
    private AIBehavior? mChild
    {
        get => field.OrNull();
        set;
    }

    private bool mLoaded;

    public override void OnStart(AIActor inActor)
    {
        base.OnStart(inActor);
        LoadTemplate();
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        LoadTemplate();
        return State = mChild is { } child ? child.Think(inActor) : AIBehaviorState.ACTIVE;
    }

    public void LoadTemplate()
    {
        if (mLoaded || ResourceManager.LoadAssetFromResources<Template>(_TemplateName) is not { } template)
            return;
        mLoaded = true;
        var copy = template.Copy(Owner);
        copy.Name = _TemplateName + CopyMark;
        mChild = copy.GetBelow<AIBehavior>();
    }
}
