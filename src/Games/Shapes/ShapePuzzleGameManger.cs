namespace ZVQMiniGames.Puzzle.Hatch;

using System.Collections;
using System.Text.Json.Serialization;

/// <summary>Shapes: the child puts shapes in their places on a picture, which comes with the question.</summary>
public class ShapePuzzleGameManger : GameManager
{
    /// <summary>Smallest length of a piece in the tray, in pixels, even if the common scale would make it smaller.</summary>
    private const float Smallest = 64;

    /// <summary>Attribute of the question with the upper left corner of each piece, in pixels of the picture.</summary>
    public string _PositionAttributeKey = "Answer Positions";

    /// <summary>Shows the task in lessons that have it as text.</summary>
    public UIWidget _PromptWidget;

    /// <summary>Board units per pixel of the picture.</summary>
    private float mScaleX;
    private float mScaleY;

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        _PromptWidget.pText = string.Join(
            ' ',
            (inQuestionResponse.Prompt ?? [])
                .Where(part => part.AssetType == nameof(AssetType.Text))
                .Select(part => part.Description)
        );
        _PromptWidget.Owner.Active = _PromptWidget.pText.Length > 0;
    }

    protected override IEnumerator Ask(Question question)
    {
        ResetGameSetup();
        var page = question.GetPicture();
        if (page == null)
        {
            Log.Error($"The puzzle {question.Name} has no page.");
            yield break;
        }
        CalculateScaleRatios(page);
        mPuzzleItemData = CreatePuzzleItemUserData(question.Answers ?? [], ReadCorners(question));
        if (mPuzzleItemData.Length == 0)
            yield break;
        _UIPuzzle.Show(
            new PuzzleData
            {
                _ContainerBkgTexture = page.ToSprite(new Vector2(.5f)),
                _ContainerBkgScale = new Vector2(page.Width * mScaleX, page.Height * mScaleY),
                _PuzzleItemData = mPuzzleItemData,
            }
        );
        PuzzleUiSetup(mPuzzleItemData);
        yield return Solve();
    }

    /// <summary>All pieces share one scale, so that a small piece looks small.</summary>
    protected override float FindMenuScale(PuzzleItemUserData data, Vector2 room)
    {
        var size = data._DraggableItemScale;
        return MathF.Min(
            base.FindMenuScale(data, room),
            MathF.Max(
                mPuzzleItemData.Min(piece => base.FindMenuScale(piece, room)),
                Smallest / MathF.Max(size.X, size.Y)
            )
        );
    }

    /// <summary>
    /// Creates a piece for each answer that has a picture. If there are too few places, they are used again.
    /// </summary>
    private PuzzleItemUserData[] CreatePuzzleItemUserData(List<Answer> answers, List<Corner> corners) =>
        [
            .. answers
                .Where(answer => answer.GetPicture() != null)
                .Select(
                    (answer, i) =>
                    {
                        var picture = answer.GetPicture()!;
                        var size = new Vector2(picture.Width * mScaleX, picture.Height * mScaleY);
                        return new PuzzleItemUserData
                        {
                            _DraggableItemTexture = picture.ToSprite(new Vector2(.5f)),
                            _DraggableItemScale = size,
                            _TargetContainerPosition = MiddleOf(
                                corners.Count == 0 ? new Corner() : corners[i % corners.Count],
                                size
                            ),
                            _TargetContainerRadius = PuzzleItemUserData.FindRadius(size),
                            _Answer = answer,
                        };
                    }
                ),
        ];

    private void CalculateScaleRatios(Texture page)
    {
        var board = _UIPuzzle._ContainerBkg.pRectTransform!.Size;
        mScaleX = board.X / page.Width;
        mScaleY = board.Y / page.Height;
    }

    /// <summary>Center of a piece on the board, from its corner in the picture.</summary>
    private Vector2 MiddleOf(Corner corner, Vector2 size)
    {
        var half = _UIPuzzle._ContainerBkg.pRectTransform!.Size / 2;
        return new Vector2(corner.X * mScaleX + size.X / 2 - half.X, half.Y - corner.Y * mScaleY - size.Y / 2);
    }

    private List<Corner> ReadCorners(Question question)
    {
        try
        {
            return JsonRecords.Read(question.GetAttribute(_PositionAttributeKey) ?? "[]", typeof(List<Corner>))
                    as List<Corner>
                ?? [];
        }
        catch (System.Text.Json.JsonException)
        {
            Log.Error($"The places of {question.Name} can't be read.");
            return [];
        }
    }

    /// <summary>Upper left corner of a piece, as the question stores it.</summary>
    public class Corner
    {
        [JsonPropertyName("x")]
        public float X;

        [JsonPropertyName("y")]
        public float Y;
    }
}
