namespace ZVQMiniGames.RetellStory.Storybook;

/// <summary>Invisible collider on the left page, used to find where its picture was tapped.</summary>
[Needs(typeof(MeshCollider))]
public class PictureSurface : Component
{
    public Vector2 _PageSize = new(1.3333f, 1);

    /// <summary>Distance above the leaf.</summary>
    public float _Height = .02f;

    // The viewer sees +x on the left and -z at the top.
    protected override void OnCreate()
    {
        base.OnCreate();
        var half = _PageSize.Y / 2;
        Get<MeshCollider>()!.Mesh = new Mesh
        {
            Name = "Picture",
            Positions =
            [
                new(_PageSize.X, _Height, half),
                new(_PageSize.X, _Height, -half),
                new(0, _Height, half),
                new(0, _Height, -half),
            ],
            TextureCoordinates = [new(0, 0), new(0, 1), new(1, 0), new(1, 1)],
            Triangles = [0, 1, 2, 2, 1, 3],
            Box = Bounds.FromCorners(new Vector3(0, _Height, -half), new Vector3(_PageSize.X, _Height, half)),
        };
    }
}
