namespace DEZidaz;

using System.Collections;

/// <summary>Movement of the avatar: to a dot, and to the neighboring lands.</summary>
public partial class Map
{
    /// <summary>Distance at which the avatar counts as standing at a dot, as a fraction of the path.</summary>
    private const float Near = .02f;

    /// <summary>Number of lessons up to which the camera shows the avatar together with its goal.</summary>
    private const int InSight = 2;

    /// <summary>Camera priority of the avatar's goal, which is higher than that of any other lesson.</summary>
    private const int GoalPriority = 999;

    /// <summary>Speed at which a standing avatar turns, in degrees per second.</summary>
    private const float TurnSpeed = 240;

    /// <summary>Speed at which an avatar that sets out turns, in degrees per second.</summary>
    private const float SetOutSpeed = 600;

    /// <summary>
    /// A dot's stone at its normal scale: its height, and the distances from its center at which the avatar is on it and beside it.
    /// </summary>
    private const float StoneHeight = .22f;
    private const float OnStone = .85f;
    private const float BesideStone = 1.15f;

    private Quaternion? mFacing;
    private bool mHasTurned;
    private bool mCanShowGamesPopup;

    private Dot? ActivatedDot => mDotsOnMap.ElementAtOrDefault(_ActivatedDotIndex);

    /// <summary>Position of the avatar as a fraction of the path, counted from its start.</summary>
    private float AvatarPlace =>
        mAvatarSpline == null ? 0
        : mAvatarSpline.IsReversed ? 1 - mAvatarSpline.Elapsed
        : mAvatarSpline.Elapsed;

    private bool IsAtEnd => mAvatarSpline == null || mAvatarSpline.Elapsed >= 1 - 1e-4f;

    /// <summary>Returns to the village.</summary>
    public void OnExit()
    {
        _ActivatedDotIndex = None;
        mPreviouslyUnlockedDot = None;
        if (mAvatarSpline != null)
            mAvatarSpline.IsReversed = false;
        GameUtilities.LoadMainMenu();
    }

    /// <summary>Called when a signpost at an end of the path is clicked.</summary>
    public void OnClick(SceneObject sign)
    {
        if (mAvatarSpline == null || mAvatarSpline.IsPlaying)
            return;
        ClearMapRelatedObjFromCameraFollow();
        FollowAvatar();
        pAvatarReachedDestination = false;
        if (_NextMapSignBoard != null && sign == _NextMapSignBoard.Owner)
            GoToNextMap();
        else if (_PreviousMapSignBoard != null && sign == _PreviousMapSignBoard.Owner)
            GoToPreviousMap();
    }

    /// <summary>Called by a dot when the avatar walks over it.</summary>
    public void OnDotCrossed(int index)
    {
        if (Math.Abs(index - _ActivatedDotIndex) <= InSight)
            AddDotsToCameraFollow();
    }

    /// <summary>Called by a dot when the avatar has reached it as its goal.</summary>
    public void OnDotEnter()
    {
        if (mCameraFollow != null)
            mCameraFollow.StopFollow();
        PauseAvatar();
        if (m_IdleManager != null)
            m_IdleManager.StopIdles();
        if (mCanShowGamesPopup && !_CutsceneManager.pIsCutSceneActive)
        {
            mCanShowGamesPopup = false;
            StartRoutine(ShowGames());
            return;
        }
        pAvatarReachedDestination = true;
        if (m_IdleManager != null && !IsMapCompleted)
            m_IdleManager.StartIdles();
        PlayPassedCutscene();
    }

    /// <summary>Turns the avatar smoothly: in its direction while it walks, otherwise toward the camera.</summary>
    protected override void LateUpdate()
    {
        if (mAvatarSpline == null || _AvatarFollowCamera == null)
            return;
        var place = mAvatarSpline.Transform;
        var way = _AvatarFollowCamera.Transform.Position - place.Position;
        var (goal, speed) = mAvatarSpline.IsPlaying
            ? (place.Rotation, SetOutSpeed)
            : (Maths.Look(way with { Y = 0 }), TurnSpeed);
        mFacing = place.Rotation = Maths.TurnTowards(mFacing ?? place.Rotation, goal, speed * Clock.Delta);
        if (mAvatarSpline.IsPlaying)
            place.Position = place.Position with { Y = FindGround(place.Position) };
        var hasTurned = !mAvatarSpline.IsPlaying && mFacing == goal;
        if (hasTurned && !mHasTurned && ActivatedDot.OrNull() is { } dot && Companion.pCurrent is { } pet)
            pet.StandBeside(place.Position - dot.Transform.Position);
        mHasTurned = hasTurned;
    }

    /// <summary>Height of the ground under the avatar: of the path or, since that runs through the stones, of the stone.</summary>
    private float FindGround(Vector3 place)
    {
        var ground = mPath.At(AvatarPlace).Y;
        foreach (var dot in mDotsOnMap)
        {
            var stone = dot.Transform.Position;
            var distance = ((stone - place) with { Y = 0 }).Length() / _DotScale;
            var share = Math.Clamp((BesideStone - distance) / (BesideStone - OnStone), 0, 1);
            ground = float.Lerp(ground, stone.Y + _DotScale * StoneHeight, share);
        }
        return ground;
    }

    private IEnumerator ShowGames()
    {
        if (ActivatedDot.OrNull() is { } dot)
            yield return Wait.Seconds(dot.GetClickAnimationDuration());
        // The child may be looking at its new trophy.
        while (UI._GlobalExclusiveUI != null)
            yield return null;
        _UIGamesPerDot.ShowGamesInfo(CurrentLesson);
        pAvatarReachedDestination = true;
    }

    private void OnDotClicked(Dot dot)
    {
        if (dot.pState == Dot.State.INCOMPLETE)
            return;
        ClearMapRelatedObjFromCameraFollow();
        FollowAvatar();
        mCanShowGamesPopup = true;
        // On a path with many dots, the avatar may touch two at once.
        var isThere =
            dot.pIsTouched
            || dot.pIndex == _ActivatedDotIndex && Math.Abs(AvatarPlace - dot.pPercentagePlacedAt) <= Near + StandOff;
        if (isThere || mAvatarSpline == null)
        {
            _ActivatedDotIndex = dot.pIndex;
            pAvatarReachedDestination = false;
            OnDotEnter();
        }
        else
        {
            var isBefore = dot.pPercentagePlacedAt < AvatarPlace;
            var isFar = Math.Abs(dot.pIndex - _ActivatedDotIndex) > InSight;
            _ActivatedDotIndex = dot.pIndex;
            pAvatarReachedDestination = false;
            ResumeAvatarOnSpline(isBefore != mAvatarSpline.IsReversed);
            if (!isFar)
                AddDotsToCameraFollow();
        }
        ResetOutlineOnDots();
        mGameIndexToBePlayedForTheDot = None;
    }

    /// <summary>Distance from the center of a dot at which the avatar touches it and stops, as a fraction of the path.</summary>
    private float StandOff => mPath.Length == 0 ? 0 : _DotScale * BlockerRadius / mPath.Length;

    private void PlaceAvatar()
    {
        if (mAvatarSpline == null)
            return;
        if (_ActivatedDotIndex == FromNextLand)
        {
            mAvatarSpline.IsReversed = true;
            mAvatarSpline.GoToWaypoint(mPath.Count - 1);
            _ActivatedDotIndex = mDotsOnMap.Count - 1;
            ResetOutlineOnDots();
            return;
        }
        if (_ActivatedDotIndex == FromLandBefore)
        {
            mAvatarSpline.GoToWaypoint(0);
            _ActivatedDotIndex = None;
        }
        var comesFromGame = _ActivatedDotIndex != None;
        if (!comesFromGame)
        {
            // The child doesn't come from a game, so it only visits: a completed land mustn't send it on at once.
            pIsPlayingIncompleteGame = false;
            var isNew =
                mCurrentActiveDotIndex == 0
                && mCurrentMap?.SubGroup?.FirstOrDefault()?.GetNumSubProductCompleted() is null or 0;
            if (isNew)
                mAvatarSpline.GoToWaypoint(0);
            else
                _ActivatedDotIndex = mCurrentActiveDotIndex;
        }
        if (ActivatedDot.OrNull() is { } dot)
        {
            PlaceAvatarBefore(dot, mAvatarSpline);
            // A child who has played another game after the last one still has to get its certificate. At the end of the school year, that
            // comes without a walk.
            var hasFinishedLand =
                dot.pIndex == mDotsOnMap.Count - 1
                && IsMapCompleted
                && (
                    pIsPlayingIncompleteGame
                    || comesFromGame && !UserProductMap.pIsYearDone && IsCertificateDue(mCurrentMap)
                );
            if (hasFinishedLand && mCurrentMap != Lands.LastOrDefault())
            {
                pIsPlayingIncompleteGame = false;
                GoToNextMap();
                return;
            }
        }
        ResetOutlineOnDots();
    }

    /// <summary>Places the avatar a little before the dot, so that it then walks into it.</summary>
    private void PlaceAvatarBefore(Dot dot, PathFollower avatar)
    {
        var distance = m_AvatarPlacementOffsetFromDot + StandOff * avatar.Duration;
        avatar.IsReversed = mAvatarInitiallyReversed;
        avatar.GoToTime(avatar.Duration * dot.pPercentagePlacedAt + (mAvatarInitiallyReversed ? distance : -distance));
    }

    private void PauseAvatar()
    {
        m_AvatarMapConfig.PlayAnimation("Idle", "Idle", false);
        if (mAvatarSpline != null)
            mAvatarSpline.Pause();
    }

    private void ResumeAvatarOnSpline(bool reverse)
    {
        if (mAvatarSpline == null)
            return;
        if (!pAvatarReachedDestination)
        {
            ClearMapRelatedObjFromCameraFollow();
            FollowAvatar();
        }
        m_AvatarMapConfig.PlayAnimation("Walk", "Walk", true);
        if (reverse)
        {
            RemoveWaypointListeners(mAvatarSpline);
            mAvatarSpline.IsReversed = !mAvatarSpline.IsReversed;
            AddLaterCutscenes();
        }
        mAvatarSpline.Resume();
    }

    private void GoToNextMap() => GoToEnd(FromLandBefore, false, CheckForNextMap);

    private void GoToPreviousMap() => GoToEnd(FromNextLand, true, () => ShowMap(mCurrentMapIndexInMapList - 1));

    private void GoToEnd(int arrival, bool isReversed, Action arrived)
    {
        if (mAvatarSpline == null)
            return;
        ResumeAvatarOnSpline(mAvatarSpline.IsReversed != isReversed);
        pAvatarReachedDestination = false;
        _ActivatedDotIndex = arrival;
        var end = mAvatarSpline.Waypoints[isReversed ? 0 : ^1];
        end.RemoveHandlers();
        if (IsAtEnd)
            arrived();
        else
            end.Add(arrived);
    }

    private static void RemoveWaypointListeners(PathFollower follower)
    {
        foreach (var waypoint in follower.Waypoints)
            waypoint.RemoveHandlers();
    }

    private void UpdateSignBoards()
    {
        if (mCurrentMap == null || Lands.Count == 0)
            return;
        ShowSign(_NextMapSignBoard, IsMapCompleted || UIGamesPerDot.UNLOCK_ALL, IsMapCompleted);
        ShowSign(_PreviousMapSignBoard, mCurrentMap != Lands[0], false);
    }

    private void ShowSign(ObjectClickable? sign, bool isOpen, bool beckons)
    {
        if (sign == null)
            return;
        sign._MessageObject = Owner;
        sign.Owner.Active = true;
        sign._Active = isOpen;
        if (sign.Get<LandSign>() is { } look)
            look.Show(isOpen, beckons);
    }

    private void FollowAvatar()
    {
        if (mCameraFollow != null)
            mCameraFollow.StartFollow();
    }

    /// <summary>Keeps the dots around the avatar's goal in view.</summary>
    private void AddDotsToCameraFollow()
    {
        if (mCameraFollow == null)
            return;
        ClearMapRelatedObjFromCameraFollow();
        var side = mAvatarSpline != null && mAvatarSpline.IsReversed ? -1 : 1;
        foreach (var dot in mDotsOnMap.Where(dot => Math.Abs(dot.pIndex - _ActivatedDotIndex) <= 1))
            KeepInView(dot.Transform, dot.pIndex * side + (dot.pIndex == _ActivatedDotIndex ? GoalPriority : 0));
        if (_ActivatedDotIndex == 0 && _PreviousMapSignBoard != null)
            KeepInView(_PreviousMapSignBoard.Transform, -mDotsOnMap.Count * side);
        if (_ActivatedDotIndex == mDotsOnMap.Count - 1 && _NextMapSignBoard != null)
            KeepInView(_NextMapSignBoard.Transform, mDotsOnMap.Count * side);
    }

    private void KeepInView(Transform target, int priority) =>
        mCameraFollow!.pGroupTargets.Add(new CameraFollow.GroupTargetInfo(target, priority));

    private void ClearMapRelatedObjFromCameraFollow()
    {
        if (mCameraFollow == null)
            return;
        mCameraFollow.pGroupTargets.RemoveAll(target =>
            target._Object != null
            && (
                target._Object.Owner.Get<Dot>() != null
                || IsSign(_PreviousMapSignBoard, target._Object)
                || IsSign(_NextMapSignBoard, target._Object)
            )
        );
    }

    private static bool IsSign(ObjectClickable? sign, Transform target) => sign != null && sign.Transform == target;
}
