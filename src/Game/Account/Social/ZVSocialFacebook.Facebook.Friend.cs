namespace DEZidaz;

public partial class ZVSocialFacebook
{
    public static partial class Facebook
    {
        public class Friend
        {
            public string _Name = "";
            public string _ID = "";

            /// <summary>Has the game, too.</summary>
            public bool _Installed;

            private bool mGettingPicture;
            private string mPicture = "";
            private ZVSocialStringCallback? mGetPictureCallback;

            /// <summary>The picture's address as far as it is known.</summary>
            public string GetPicture() => mPicture;

            /// <summary>Answered with the picture's address, once the network has one.</summary>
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

            /// <summary>Only JPEG and PNG pictures can be shown; any other is none.</summary>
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
