namespace ZVQMiniGames.Puzzle.Hatch;

using System.Collections;
using System.Text.Json.Serialization;

/// <summary>A picture of shapes on the carpenter's bench. The lesson's page shows where they belong.</summary>
public class ShapePuzzleGameManger : GameManager
{
    /// <summary>No piece waits smaller than this for the sake of the others.</summary>
    private const float Smallest = 64;

    /// <summary>The question's note with the upper left corner of each piece, in pixels of the page.</summary>
    public string _PositionAttributeKey = "Answer Positions";

    /// <summary>What is to be done, for lessons that say it in words.</summary>
    public UIWidget _PromptWidget;

    /// <summary>Units of the board for each pixel of the page.</summary>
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

    /// <summary>One for all, so that a small piece looks small.</summary>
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

    /// <summary>A piece for each picture: the first one stands for the first answer. Places are used again if there are too few.</summary>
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
                            _Answer = answers[i],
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

    /// <summary>The middle of a piece on the board.</summary>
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

    public class Corner
    {
        [JsonPropertyName("x")]
        public float X;

        [JsonPropertyName("y")]
        public float Y;
    }
}
