/*
 * Shifts the points of a path by an offset and gives them to a line renderer to draw.
 */
namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Draws the line along a path.</summary>
public class TilePathRenderer : Component
{
    public LineRenderer? mLineRenderer;
    public Vector3 mOffsetPosition;

    /// <summary>Lines are drawn only while this is true.</summary>
    public bool pVisible { get; set; }

    public void Show(Vector3[] points)
    {
        // Checked before pVisible: a path of 0 or 1 points hides the line even while drawing is
        // off.
        if (points.Length < 2)
        {
            Hide();
            return;
        }
        if (mLineRenderer == null || !pVisible)
            return;
        mLineRenderer.Points = Array.ConvertAll(points, point => point + mOffsetPosition);
        mLineRenderer.Enabled = true;
    }

    public void Hide()
    {
        if (mLineRenderer != null)
            mLineRenderer.Enabled = false;
    }
}
