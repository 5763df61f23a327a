namespace ZVQMiniGames.TraceMode;

/// <summary>Motions that a sticker can make.</summary>
public partial class StickerAnimation
{
    /// <summary>Base class of a motion with random speed and duration.</summary>
    [SceneRecord]
    public abstract class Motion
    {
        public AnimationType _Type;
        public bool _Enable = true;
        public MinMax _Speed = new(1, 1);

        /// <summary>Duration in seconds.</summary>
        public MinMax _Time = new(1, 1);

        protected float mSpeed;
        protected float mTime;
        protected float mTimer;
        protected Transform mTransform = null!;

        protected Motion() { }

        protected Motion(Motion source)
        {
            _Type = source._Type;
            _Enable = source._Enable;
            _Speed = source._Speed;
            _Time = source._Time;
        }

        public virtual void Start(Transform transform)
        {
            mTransform = transform;
            mSpeed = _Speed.GetRandomValue();
            mTime = _Time.GetRandomValue();
            mTimer = 0;
        }

        /// <summary>Advances the motion. Returns false once it has ended.</summary>
        public bool Update(float seconds)
        {
            if (!_Enable)
                return false;
            mTimer += seconds;
            if (mTimer > mTime)
                return false;
            Move(seconds);
            return true;
        }

        protected abstract void Move(float seconds);
    }

    /// <summary>Motion that scales the sticker up and down.</summary>
    [SceneRecord]
    public class StickerFlick : Motion
    {
        public MinMax _ScaleFactor = new(.15f, .15f);

        private float mScaleFactor;
        private Vector3 mStartScale;
        private Vector3 mEndScale;
        private bool mScaleUp = true;

        public StickerFlick()
        {
            _Type = AnimationType.FLICK;
            _Speed = new MinMax(5, 5);
        }

        public StickerFlick(StickerFlick source)
            : base(source) => _ScaleFactor = source._ScaleFactor;

        public override void Start(Transform transform)
        {
            base.Start(transform);
            mScaleFactor = _ScaleFactor.GetRandomValue();
            mScaleUp = true;
            mStartScale = transform.LocalScale;
            mEndScale = mStartScale * (1 + mScaleFactor);
        }

        protected override void Move(float seconds)
        {
            var scale = mTransform.LocalScale;
            if (mScaleUp ? scale.X >= mEndScale.X : scale.X <= mStartScale.X)
                mScaleUp = !mScaleUp;
            else
                mTransform.LocalScale += scale * mScaleFactor * mSpeed * (mScaleUp ? seconds : -seconds);
        }
    }

    /// <summary>Motion from side to side.</summary>
    [SceneRecord]
    public class StickerWobble : Motion
    {
        /// <summary>Distance to each side, in canvas units.</summary>
        public MinMax _MoveFactor = new(10, 10);

        private float mLeft;
        private float mRight;
        private bool mMoveLeft = true;

        public StickerWobble()
        {
            _Type = AnimationType.WOBBLE;
            _Speed = new MinMax(90, 90);
        }

        public StickerWobble(StickerWobble source)
            : base(source) => _MoveFactor = source._MoveFactor;

        public override void Start(Transform transform)
        {
            base.Start(transform);
            var way = _MoveFactor.GetRandomValue();
            var x = transform.LocalPosition.X;
            mMoveLeft = true;
            mLeft = x - way;
            mRight = x + way;
        }

        protected override void Move(float seconds)
        {
            var place = mTransform.LocalPosition;
            if (mMoveLeft ? place.X <= mLeft : place.X >= mRight)
                mMoveLeft = !mMoveLeft;
            else
                mTransform.LocalPosition = place with { X = place.X + mSpeed * (mMoveLeft ? -seconds : seconds) };
        }
    }

    /// <summary>Rotation in the plane of the screen, like a wheel.</summary>
    [SceneRecord]
    public class StickerRotate : Motion
    {
        public StickerRotate()
        {
            _Type = AnimationType.ROTATE_CLOCKWISE;
            _Speed = new MinMax(360, 360);
        }

        public StickerRotate(StickerRotate source)
            : base(source) { }

        protected override void Move(float seconds) =>
            mTransform.RotateAround(mTransform.Position, mTransform.Forward, mSpeed * seconds);
    }

    /// <summary>Rotation about the vertical axis.</summary>
    [SceneRecord]
    public class StickerRotate3D : Motion
    {
        public StickerRotate3D()
        {
            _Type = AnimationType.ROTATE_3D;
            _Speed = new MinMax(360, 360);
        }

        public StickerRotate3D(StickerRotate3D source)
            : base(source) { }

        protected override void Move(float seconds) =>
            mTransform.RotateAround(mTransform.Position, mTransform.Up, mSpeed * seconds);
    }
}
