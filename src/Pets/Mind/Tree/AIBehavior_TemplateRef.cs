namespace DEZidaz.AI;

/// <summary>A tree of its own, fetched when it is first needed.</summary>
public class AIBehavior_TemplateRef : AIBehavior
{
    /// <summary>What copies were once called; the ways through the tree still are.</summary>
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
