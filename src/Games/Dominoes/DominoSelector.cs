namespace ZVQMiniGames.Dominoes;

/// <summary>Dominoes follow the finger a bit above the table.</summary>
public class DominoSelector : DragDropController
{
    public float _Height = .7f;

    protected override void Update()
    {
        base.Update();
        if (pSelectedObject == null) return;
        var (eye, held) = (_Camera!.Transform.Position, pSelectedObject.Transform.Position);
        pSelectedObject.Transform.Position = eye + (held - eye) * ((eye.Y - _Height) / (eye.Y - held.Y));
    }
}
