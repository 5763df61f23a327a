namespace DEZidaz;

/// <summary>The shown figures: records with the models that wear them.</summary>
public partial class AvatarData
{
    /// <summary>One record and the figure that it dresses.</summary>
    public partial class InstanceInfo
    {
        public SceneObject? mAvatar;

        /// <summary>Others may show the same record.</summary>
        public AvatarData? mInstance;
        public AssetLoader? mBundleLoader;
        public bool mLoading;

        /// <summary>Saves that are sent and not answered.</summary>
        public int mSaveCount;

        /// <summary>All that the record names is loaded.</summary>
        public bool mBundlesReady;

        /// <summary>The record came from the server, or has been sent there.</summary>
        public bool mInitializedFromPreviousSave;

        /// <summary>What the record lacks is taken from the default look.</summary>
        public bool mMergeWithDefault;

        /// <summary>A tail stands in for the legs.</summary>
        public bool _CurrentTail;
        public string mMoodTextureURL = "";
        public string mCountryTextureURL = "";
        public CustomAvatarState? mCustomAvatarState;

        /// <summary>Items that an outfit still waits for.</summary>
        public int mNumItemToBeLoaded;
        public bool mSave;

        /// <summary>The outfit whose items are being put on.</summary>
        public int mParentItemID;
        public List<string> mAssetsToDownload = [];
        internal OutfitLoader? mOutfit;

        public bool pIsReady => mBundlesReady && !mLoading;

        public bool pIsSaving => mSaveCount > 0;

        internal Texture? pSkin =>
            mAvatar != null && mAvatar.Get<AvatarProperties>() is { } properties ? properties._DefaultSkin : null;

        public bool CheckVersion(bool majorOnly) =>
            FindPart(VERSION_PART_TYPE)?.Offsets is [{ } version, ..]
            && version.X == VERSION.X
            && (majorOnly || version.Y == VERSION.Y && version.Z == VERSION.Z);

        public void SetVersion(float x, float y, float z) => FindPart(VERSION_PART_TYPE)?.SetVersion(x, y, z);

        public AvatarDataPart? FindPart(string type) => mInstance?.Find(type);

        internal void BeginLoad()
        {
            mBundleLoader = null;
            mLoading = true;
            mBundlesReady = false;
            mInitializedFromPreviousSave = false;
        }

        /// <summary>Hears what it is to wear; the default look stands in for a missing one.</summary>
        internal void OnLookFound(AvatarData? look) =>
            Take(DefaultLook.OrFirst(look, ""), look is { Part.Length: > 0 });

        /// <summary>Goes on with a load that has begun.</summary>
        /// <param name="isSaved">The server knows the record.</param>
        internal void Take(AvatarData look, bool isSaved)
        {
            mInstance = look;
            mInitializedFromPreviousSave = isSaved;
            OnLoadBundlesAndUpdateAvatar();
        }

        public void LoadBundlesAndUpdateAvatar()
        {
            if (mAvatar == null)
                ZVDebug.Assert(false, "LoadBundlesAndUpdateAvatar -- AVATAR REFERENCe iS NULL!");
            if (mLoading)
            {
                ZVDebug.LogError("ERROR: ATTEMPTING TO START A LOAD ON AN INSTANCE THAT IS CURRENTLY LOADING!");
                return;
            }
            mBundlesReady = false;
            mLoading = true;
            OnLoadBundlesAndUpdateAvatar();
        }

        /// <summary>Loads what the record names, then puts it on.</summary>
        public void OnLoadBundlesAndUpdateAvatar()
        {
            ZVDebug.Assert(mLoading, "OnLoadBundlesAndUpdateAvatar -- LOADING STATe iS FALSE!");
            ZVDebug.Assert(
                !mBundlesReady,
                "OnLoadBundlesAndUpdateAvatar -- BUNDLES ARE FLAGGED AS READY BEFORE BEING CHECKED!"
            );
            if (mMergeWithDefault)
            {
                if (mInstance == null)
                    mInstance = CreateDefault(Gender.Unknown);
                else
                    Merge(mInstance, CreateDefault(Gender.Unknown));
            }
            if (mInstance == null)
            {
                ZVDebug.Log("WEB SERVICE CALL GetAvatarData RETURNED NO DATA!!!");
                mInstance = new AvatarData(VERSION, Vector3.One);
                mLoading = false;
                mBundlesReady = true;
                return;
            }
            if (!CheckVersion(majorOnly: true))
                DefaultLook.Fill(mInstance);
            // Older looks don't say that their coat hides a bib.
            if (FindPart(pPartSettings.AVATAR_PART_TOP) is { Geometries: ["wardrobe/top-coat", ..] } coat)
                coat.SetAttribute(new AvatarPartAttribute { Key = "HidesBib", Value = "1" });
            if (this == pInstanceInfo && AvAvatar.pObject == null)
            {
                AvAvatar.SpawnAvatar();
                mAvatar = AvAvatar.pObject;
            }
            AddBundles(mInstance, mAssetsToDownload);
            if (mAssetsToDownload.Count == 0)
            {
                ZVDebug.Log("WEB SERVICE CALL GetAvatarData SHOWS NO DOWNLOAD!!");
                Finish();
                return;
            }
            LoadBundles();
        }

        /// <summary>Loads the archives of <see cref="mAssetsToDownload"/>, then puts the record on.</summary>
        internal void LoadBundles()
        {
            mBundleLoader = new AssetLoader();
            mBundleLoader.Load([.. mAssetsToDownload], DATA_LOCATION, BundleLoadEventHandler, true, false, null);
        }

        /// <summary>All archives have answered. What failed leaves the figure as it is there.</summary>
        public void BundleLoadEventHandler(
            AssetLoader? loader,
            ResourceLoadEvent loadEvent,
            float progress,
            object? userData
        )
        {
            // A newer load of this figure has taken over.
            if (loadEvent is not (ResourceLoadEvent.COMPLETE or ResourceLoadEvent.ERROR) || loader != mBundleLoader)
                return;
            Finish();
        }

        /// <summary>Puts the whole record on; its content must be loaded.</summary>
        public void UpdateAvatar()
        {
            if (mAvatar == null || mInstance is not { } record)
                return;
            record.mCurSkin = pSkin;
            var top = FindTop(mAvatar);
            var isActive = top.Active;
            top.Active = true;
            for (var i = 0; i < (record.Part ?? []).Length; i++)
            {
                var part = record.Part![i];
                var count = record.Part.Length;
                if (
                    part == null
                    || part.IsDefault()
                    || IsSame(part.PartType, pPartSettings.AVATAR_PART_TAIL)
                    || IsSame(part.PartType, pPartSettings.AVATAR_PART_WING)
                )
                    continue;
                UpdateAvatarPart(part, pShaderSettings.SHADER_DIFFUSE, record.mCurSkin);
                // A part with nothing on it is removed from the record, and the next one moves up.
                if (record.Part.Length < count)
                    i--;
            }
            new Dresser(this).HideCovered();
            mCustomAvatarState = new CustomAvatarState();
            mCustomAvatarState.FromAvatarData(record, true);
            mCustomAvatarState.UpdateShaders(mAvatar, this);
            top.Active = isActive;
            mAvatar.SendBelow("OnUpdateAvatar");
        }

        /// <summary>Puts one part on; its content must be loaded.</summary>
        public void UpdateAvatarPart(AvatarDataPart part, string shader, Texture? skin) =>
            new Dresser(this).PutOn(part, skin);

        /// <summary>Takes off the model what the record no longer has.</summary>
        public void RemovePart()
        {
            var dresser = new Dresser(this);
            dresser.TakeOffMissing();
            dresser.HideCovered();
        }

        /// <summary>Takes a part's object off its bone without losing it.</summary>
        public SceneObject? DisconnectParent(string type, int index)
        {
            var part = mAvatar == null ? null : GetPartObject(mAvatar.Transform, type, index);
            if (part != null)
                part.SetParent(null);
            return part;
        }

        public void ConnectParent(SceneObject? part, string type, int index)
        {
            if (part == null)
            {
                ZVDebug.LogError($"---part {type} not found");
                return;
            }
            if (mAvatar == null)
                return;
            var bone = AvatarPartPlace.Of(type).GetBone(index);
            part.SetParent(bone.Length == 0 ? mAvatar : mAvatar.FindChild(bone), keepWorld: false);
            part.Transform.LocalPosition = default;
            part.Transform.LocalRotation = Quaternion.Identity;
            part.Transform.LocalScale = Vector3.One;
        }

        public void Release()
        {
            ResourceManager.Unload(mMoodTextureURL);
            ResourceManager.Unload(mCountryTextureURL);
            UnloadBundleData();
        }

        public void UnloadBundleData()
        {
            if (mBundleLoader != null && mAssetsToDownload.Count > 0)
            {
                mBundleLoader.Unload(DATA_LOCATION);
                mAssetsToDownload.Clear();
            }
            mCustomAvatarState?.RemoveAllTextureProperty();
        }

        /// <summary>Is as new, but for its figure.</summary>
        internal void Forget()
        {
            Release();
            mInstance = null;
            mOutfit = null;
            mBundleLoader = null;
            mCustomAvatarState = null;
            mBundlesReady = false;
            mLoading = false;
            mInitializedFromPreviousSave = false;
            mSaveCount = 0;
        }

        private void Finish()
        {
            mBundlesReady = true;
            mLoading = false;
            UpdateAvatar();
            if (this != pInstanceInfo)
                return;
            SetDontDestroyOnBundles(true);
            OwnLook.SendWaiting();
        }

        private static SceneObject FindTop(SceneObject avatar)
        {
            var bone = pBoneSettings.TOP_PARENT_BONE;
            return bone.Length == 0 ? avatar : avatar.FindChild(bone).OrNull() ?? Stage.Find(bone).OrNull() ?? avatar;
        }
    }
}
