namespace DEZidaz;

/// <summary>Loads a trophy's model and stands it up, alive.</summary>
public sealed class TrophyItemData(int itemID) : PreviewItemData(itemID)
{
    /// <summary>Not called for a trophy without a model.</summary>
    public void Place(Transform stand, Action<TrophyAnimator> onPlaced) => Load((_, _) =>
    {
        if (stand == null || p3DTemplate == null) return;
        var figure = Library.Load<Template>("PfTrophyFigure")!.Copy(stand.Owner);
        var model = p3DTemplate.Owner.Copy(figure.Children[0]);
        (model.Transform.LocalPosition, model.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        onPlaced(figure.Get<TrophyAnimator>()!);
    });
}
