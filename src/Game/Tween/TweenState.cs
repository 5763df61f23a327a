/*
 * States of a tweener. Tween.Pause switches between RUNNING and PAUSE, and Tween.IsRunning accepts
 * RUNNING only.
 */
namespace DEZidaz.Tween;

public enum TweenState
{
    NONE,
    RUNNING,
    PAUSE,
    DONE,
}
