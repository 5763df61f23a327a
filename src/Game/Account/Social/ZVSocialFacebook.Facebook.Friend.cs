namespace DEZidaz;

public partial class ZVSocialFacebook
{
    public static partial class Facebook
    {
        /// <summary>Friend of the player on the network.</summary>
        public class Friend
        {
            public string _Name = "";
            public string _ID = "";

            /// <summary>True if the friend has the game, too.</summary>
            public bool _Installed;

            private bool mGettingPicture;
            private string mPicture = "";
            private ZVSocialStringCallback? mGetPictureCallback;

            /// <summary>Returns the address of the picture, or an empty string while it is unknown.</summary>
            public string GetPicture() => mPicture;

            /// <summary>Requests the address of the picture, unless it is known.</summary>
            public void GetPicture(ZVSocialStringCallback? callback)
            {
                Tell($"Friend.GetPicture: {_Name} ({_ID})");
                if (mPicture.Length > 0)
                {
                    callback?.Invoke(mPicture);
                    return;
                }
                mGetPictureCallback += callback;
                if (mGettingPicture)
                    return;
                mGettingPicture = true;
                SocialClient.Graph(_ID + "/picture?redirect=false", "GET", null, OnGetPicture);
            }

            /// <summary>Sets the address of the picture. Only JPEG and PNG can be shown; any other format counts as none.</summary>
            internal void SetPicture(Dictionary<string, object?>? picture)
            {
                if (picture != null && picture.GetValueOrDefault("data") is Dictionary<string, object?> inner)
                    picture = inner;
                if (TextOf(picture, "url") is not { Length: > 0 } address)
                    return;
                var kind = address[(address.LastIndexOf('.') + 1)..];
                mPicture =
                    kind.StartsWith("jpg", StringComparison.OrdinalIgnoreCase)
                    || kind.StartsWith("png", StringComparison.OrdinalIgnoreCase)
                        ? address
                        : "";
                Tell("Friend.SetPicture " + mPicture);
                Take(ref mGetPictureCallback)?.Invoke(mPicture);
            }

            private void OnGetPicture(SocialReply reply)
            {
                Tell("Friend." + nameof(OnGetPicture), reply);
                mGettingPicture = false;
                SetPicture(reply.Read());
            }
        }
    }
}
