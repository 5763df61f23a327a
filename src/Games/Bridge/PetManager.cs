/*
 * Runs the pets of a round through three lists: those still able to cross, those that have just
 * fallen, and those swimming off. A new group is copied off screen and walks in; then it either
 * crosses and cheers, or loses its first pet to the water on a failed try. Trips other than the
 * fall itself go through Walk, which turns the pet, moves its root object and runs a callback on
 * arrival. CreatePets must come first, because the other steps act on the list it fills.
 */
namespace ZVQMiniGames.Measurement.BridgeBuilder;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// Moves the pets of the bridge game: they arrive, walk over the bridge and dance, or fall into the stream and swim away.
/// </summary>
public class PetManager : Component
{
    private const string Speed = "fSpeed";
    private const string Falling = "Falling";
    private const string PreFall = "PreFall";
    private const string Swim = "Swim";
    private const float Walking = .5f;
    private const float SinkTime = 1;
    private const float TurnTime = .2f;
    /// <summary>
    /// Upper limit, in seconds of game time, for the whole wait in FallIn, so that the round goes
    /// on even if the animation callback never comes.
    /// </summary>
    private const float LongestFall = 6;

    /// <summary>Time in which swimming pets vanish in the distance before new ones come, in seconds.</summary>
    private const float VanishTime = 1.2f;

    public Template[] m_PetRef;
    public SceneObject m_PetStartingMarker;
    public SceneObject m_PetDestinationMarker;
    public SceneObject m_PetOffScreenMarker;
    public SceneObject m_PetOffScreenExitMarker;
    public SceneObject m_FallenPetExitMarker;
    public Template m_SplashParticleEffect;
    public SoundClip? _SplashSFX;

    /// <summary>Distance between two pets, in meters.</summary>
    public float m_PetDistanceFromMarker = .95f;

    /// <summary>Distance from the edge to the place where a pet falls, in meters.</summary>
    public float m_EdgeOffset = .4f;
    public float m_PetVelocity = 1;
    public float m_PetScale = 1;
    public string[] m_DanceAnims;
    public bool m_MovePetsOffScrImmidiatlyOnFall = true;

    /// <summary>Animation state machine for all pets of this game.</summary>
    public StateMachine _Moves;

    /// <summary>Clips that the pets have only in this game.</summary>
    public Clip[] _Clips;

    private readonly List<ZVAnimator> mPetStack = [];
    private readonly List<ZVAnimator> mFallenPetStack = [];
    private readonly List<ZVAnimator> mSwimmingPets = [];
    private Action? mOnPetsReady;
    private Action? mOnAllPetsCrossedBridge;
    private int mPetCrossedBridgeCount;

    public int pCount => mPetStack.Count;

    /// <summary>
    /// Forgets the previous pets without destroying them, so they must have been sent away before.
    /// Templates repeat when there are more pets than templates: 3 pets from 2 templates use 0, 1,
    /// 0.
    /// </summary>
    public void CreatePets(int count, Action? onPetsReady)
    {
        mOnPetsReady = onPetsReady;
        mPetStack.Clear();
        for (var i = 0; i < count; i++)
        {
            var pet = m_PetRef[i % m_PetRef.Length].Copy();
            pet.Transform.Position =
                m_PetOffScreenMarker.Transform.Position + new Vector3(m_PetDistanceFromMarker * i, 0, 0);
            pet.Transform.LocalScale = new Vector3(m_PetScale);
            // The state machine needs these clips as soon as it is set.
            foreach (var clip in _Clips)
                pet.GetBelow<ClipPlayer>()!.Add(clip);
            var animator = pet.GetBelow<ZVAnimator>()!;
            animator.UpdateAnimatorController(_Moves);
            mPetStack.Add(animator);
        }
        MovePetsToStartingPosition();
    }

    public void MovePetsToStartingPosition()
    {
        for (var i = 0; i < mPetStack.Count; i++)
        {
            var pet = mPetStack[i];
            Walk(pet, m_PetStartingMarker.Transform.Position + new Vector3(m_PetDistanceFromMarker * i, 0, 0), () =>
            {
                // Pets are offset alike at both markers, so they walk equal distances. The first
                // to arrive reports, and clearing the callback keeps the others from reporting
                // again.
                mOnPetsReady?.Invoke();
                mOnPetsReady = null;
            });
        }
    }

    public void CrossBridge(Action? onBridgeCrossed)
    {
        mOnAllPetsCrossedBridge = onBridgeCrossed;
        mPetCrossedBridgeCount = 0;
        // Centres the line on the marker: at a spacing of .95, 3 pets stand at -.95, 0 and .95,
        // and 2 pets at -.475 and .475. Dividing by 2f keeps the half step that integer division
        // would lose.
        for (var i = 0; i < mPetStack.Count; i++)
            Walk(
                mPetStack[i],
                m_PetDestinationMarker.Transform.Position
                    + new Vector3(m_PetDistanceFromMarker * (i - (mPetStack.Count - 1) / 2f), 0, 0),
                () =>
                {
                    // Only the last arrival reports, so there must be at least one pet for the
                    // callback to run.
                    if (++mPetCrossedBridgeCount == mPetStack.Count)
                        mOnAllPetsCrossedBridge?.Invoke();
                }
            );
    }

    public void Cheer()
    {
        foreach (var pet in mPetStack)
        {
            pet.SetFloat(Speed, 0);
            pet.SetTrigger(m_DanceAnims[Chance.Range(0, m_DanceAnims.Length)]);
            Face(pet, Camera.Main!.Transform.Position);
        }
    }

    /// <summary>Sends the first pet to the edge of the unfinished bridge, where it falls into the stream.</summary>
    public void DropPet(Vector3 edgePosition, float fallHeight, Action? onDropComplete)
    {
        if (mPetStack.Count == 0)
            return;
        var pet = mPetStack[0];
        // Taken out now, so that a later crossing neither moves nor counts this pet.
        mPetStack.RemoveAt(0);
        mFallenPetStack.Add(pet);
        var place = PlaceOf(pet);
        // Only x changes on the way: with the edge at x 10 and an offset of .4, the pet stops at
        // 9.6 and falls straight down from there.
        Walk(pet, place with { X = edgePosition.X - m_EdgeOffset }, () =>
            StartRoutine(
                FallIn(
                    pet,
                    new Vector3(edgePosition.X - m_EdgeOffset, edgePosition.Y - fallHeight, place.Z),
                    onDropComplete
                )
            )
        );
    }

    public void MovePetsToOffScreenPosition() => Leave(mPetStack, m_PetOffScreenExitMarker, 1);

    public void MoveFallenPetsOffScreen()
    {
        // Copied first, because Leave empties the list.
        mSwimmingPets.AddRange(mFallenPetStack);
        Leave(mFallenPetStack, m_FallenPetExitMarker, .5f);
    }

    /// <summary>Coroutine: pets that still swim vanish in the distance, since the new ones look the same.</summary>
    public IEnumerator HideSwimmingPets()
    {
        // A pet that has reached its exit is already destroyed, hence the null check. The others
        // are only shrunk here; their walk destroys them on arrival.
        foreach (var pet in mSwimmingPets)
            if (pet != null)
                Tween.ScaleTo(
                    RootOf(pet),
                    RootOf(pet).Transform.LocalScale,
                    Vector3.Zero,
                    new TweenParam(VanishTime, EaseType.EaseInQuad)
                );
        mSwimmingPets.Clear();
        yield return Wait.Seconds(VanishTime);
    }

    private IEnumerator FallIn(ZVAnimator pet, Vector3 place, Action? onDropComplete)
    {
        var isDown = false;
        var latest = Clock.Game + LongestFall;
        var clip = pet.Get<ObjectAnimEvent>();
        if (clip == null)
            clip = pet.Owner.Add<ObjectAnimEvent>();
        // Set before PreFall is played, so that a callback from the animation finds it. It starts
        // the tween, and the end of the tween sets isDown, which ends the loop below.
        clip.OnAnimationCallback = () =>
        {
            pet.SetBool(Falling, true);
            Tween.MoveTo(
                RootOf(pet),
                PlaceOf(pet),
                place,
                new TweenParam(SinkTime, 0, EaseType.EaseInExpo)
                {
                    pOnTweenCompleteCallback = _ =>
                    {
                        pet.SetBool(Falling, false);
                        m_SplashParticleEffect.Copy().Transform.Position = place;
                        Effects.Play(_SplashSFX);
                        isDown = true;
                    },
                }
            );
        };
        pet.Play(PreFall, 0);
        while (!isDown && Clock.Game < latest)
            yield return null;
        if (m_MovePetsOffScrImmidiatlyOnFall)
            MoveFallenPetsOffScreen();
        onDropComplete?.Invoke();
    }

    /// <summary>
    /// A pace below 1 means swimming: the pet gets the Swim trigger, and Walk does not set its
    /// walking speed. The list is emptied at once, while the pets move on and are destroyed at the
    /// exit.
    /// </summary>
    private void Leave(List<ZVAnimator> pets, SceneObject exit, float pace)
    {
        foreach (var pet in pets)
        {
            if (pace < 1)
                pet.SetTrigger(Swim);
            Walk(pet, exit.Transform.Position, () => Destroy(RootOf(pet)), pace);
        }
        pets.Clear();
    }

    private void Walk(ZVAnimator pet, Vector3 goal, Action arrived, float pace = 1)
    {
        if (pace == 1)
            pet.SetFloat(Speed, Walking);
        Face(pet, goal);
        Tween.MoveBy(RootOf(pet), PlaceOf(pet), goal, new TweenParam(m_PetVelocity * pace, _ =>
            {
                pet.SetFloat(Speed, 0);
                arrived();
            }));
    }

    private static void Face(ZVAnimator pet, Vector3 place)
    {
        var way = (place - PlaceOf(pet)) with { Y = 0 };
        // Too close to give a direction, so the pet keeps its heading.
        if (way.Length() < .01f)
            return;
        var angles = RootOf(pet).Transform.LocalEuler;
        // Yaw 0 faces +z, hence x before z in Atan2: a goal straight along +x gives 90 degrees.
        var turn = Maths.AngleBetween(angles.Y, MathF.Atan2(way.X, way.Z) * Maths.RadiansToDegrees);
        Tween.RotateLocalTo(
            RootOf(pet),
            angles,
            angles + new Vector3(0, turn, 0),
            new TweenParam(TurnTime, EaseType.EaseOutQuad)
        );
    }

    /// <summary>
    /// The animator can sit below the object that was copied, so moves, turns, scaling and
    /// destruction go to the root, which carries the whole pet.
    /// </summary>
    private static SceneObject RootOf(ZVAnimator pet) => pet.Owner.Root;

    private static Vector3 PlaceOf(ZVAnimator pet) => RootOf(pet).Transform.Position;
}
