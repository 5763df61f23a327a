/*
 * Walks through the keys in one routine, which sets each picture, waits and finally reports
 * completion; the last picture stays.
 */
namespace ZVQMiniGames.TraceMode;

using System.Collections;

/// <summary>Flip-book effect: shows one picture after another.</summary>
public class SpriteSetAnim : GUIBehaviourAnim
{
    public Image _Sprite;
    public SpriteKey[] _SpriteKeys;

    public override void StartAnim() => StartRoutine(Show());

    private IEnumerator Show()
    {
        foreach (var key in _SpriteKeys)
        {
            _Sprite.Sprite = key._Sprite;
            // A key of zero or negative duration is followed by the next one without a wait.
            if (key._Duration > 0)
                yield return Wait.Seconds(key._Duration);
        }
        OnComplete();
    }
}
