namespace DEZidaz.Avatar;

public partial class AvatarController
{
    /// <summary>Object that an avatar carries in its arms: the original or a copy.</summary>
    public class CarriedObject
    {
        private static readonly Vector3 ArmsPlace = new(0, .62f, .42f);

        public SceneObject? _CarriedObject;
        public bool _IsDuplicated;

        public CarriedObject(SceneObject inObject, bool inDuplicate)
        {
            _CarriedObject = inDuplicate ? inObject.Copy() : inObject;
            _IsDuplicated = inDuplicate;
        }

        public void GiveTo(SceneObject carrier)
        {
            if (_CarriedObject == null)
                return;
            if (_CarriedObject.Get<Body>() is { } body)
                body.IsKinematic = true;
            _CarriedObject.SetParent(carrier);
            _CarriedObject.Transform.LocalPosition = ArmsPlace;
            _CarriedObject.Transform.LocalRotation = Quaternion.Identity;
        }

        /// <summary>Destroys a copy, or drops the original.</summary>
        public void Delete(bool inForceDestroy)
        {
            if (_IsDuplicated || inForceDestroy)
                StageObject.Destroy(_CarriedObject);
            else if (_CarriedObject != null)
                Drop(_CarriedObject);
            _CarriedObject = null;
        }

        private static void Drop(SceneObject load)
        {
            load.SetParent(null);
            if (load.Get<Body>() is { } body)
                body.IsKinematic = false;
            load.Send("DropObject");
        }
    }
}
