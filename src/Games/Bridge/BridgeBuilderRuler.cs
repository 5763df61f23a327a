namespace ZVQMiniGames.Measurement.BridgeBuilder;

/// <summary>The ruler of the bridge game. It releases its pencil when that is picked up.</summary>
public class BridgeBuilderRuler : Ruler
{
    protected override void Start()
    {
        base.Start();
        PencilManager.OnPencilPicked += OnObjectPicked;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        PencilManager.OnPencilPicked -= OnObjectPicked;
    }

    public void Measure(SceneObject thing, float length)
    {
        SnapObject(thing);
        ShowMeasurement(length);
    }

    private void OnObjectPicked(SceneObject thing)
    {
        if (thing == pSnapedObj)
            pSnapedObj = null;
    }
}
