namespace DEZidaz;

/// <summary>Part of the class with the instances of looks: records and the figures that wear them.</summary>
public partial class AvatarData
{
    /// <summary>Instance of a look: a record and the figure that wears it.</summary>
    public partial class InstanceInfo
    {
        public SceneObject? mAvatar;

        /// <summary>Record that the figure wears; other figures may share it.</summary>
        public AvatarData? mInstance;
        public AssetLoader? mBundleLoader;
        public bool mLoading;

        /// <summary>Number of saves that the server hasn't answered yet.</summary>
        public int mSaveCount;

        /// <summary>True once everything that the record needs is loaded.</summary>
        public bool mBundlesReady;

        /// <summary>True if the server knows the record.</summary>
        public bool mInitializedFromPreviousSave;

        /// <summary>Completes the record with parts of the default look.</summary>
        public bool mMergeWithDefault;

        /// <summary>True while the figure has a tail instead of legs.</summary>
        public bool _CurrentTail;
        public string mMoodTextureURL = "";
        public string mCountryTextureURL = "";
        public CustomAvatarState? mCustomAvatarState;

        /// <summary>Number of items of an outfit that are still being loaded.</summary>
        public int mNumItemToBeLoaded;

        /// <summary>Saves the look once the outfit is complete.</summary>
        public bool mSave;

        /// <summary>ID of the outfit that is being put on.</summary>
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

        /// <summary>Called with the look that was requested; the default look replaces a missing one.</summary>
        internal void OnLookFound(AvatarData? look) =>
            Take(DefaultLook.OrFirst(look, ""), look is { Part.Length: > 0 });

        /// <summary>Continues a load with the record to wear.</summary>
        /// <param name="isSaved">True if the server knows the record.</param>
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

        /// <summary>Loads the archives that the record needs, then dresses the figure.</summary>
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
            // Records of older versions lack the attribute by which a coat hides a bib.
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

        /// <summary>Loads the archives of <see cref="mAssetsToDownload"/>, then dresses the figure.</summary>
        internal void LoadBundles()
        {
            mBundleLoader = new AssetLoader();
            mBundleLoader.Load([.. mAssetsToDownload], DATA_LOCATION, BundleLoadEventHandler, true, false, null);
        }

        /// <summary>
        /// Called when all archives are loaded or have failed. Parts from a failed archive stay as they are on the figure.
        /// </summary>
        public void BundleLoadEventHandler(
            AssetLoader? loader,
            ResourceLoadEvent loadEvent,
            float progress,
            object? userData
        )
        {
            // A newer load of this figure has replaced this one.
            if (loadEvent is not (ResourceLoadEvent.COMPLETE or ResourceLoadEvent.ERROR) || loader != mBundleLoader)
                return;
            Finish();
        }

        /// <summary>Dresses the figure with the whole record, whose archives must be loaded.</summary>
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
                // A part that is bare has been removed from the record, so the next one has moved up.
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

        /// <summary>Puts one part on the figure; its archives must be loaded.</summary>
        public void UpdateAvatarPart(AvatarDataPart part, string shader, Texture? skin) =>
            new Dresser(this).PutOn(part, skin);

        /// <summary>Takes the optional parts off the model that the record no longer has, and shows what they have covered.</summary>
        public void RemovePart()
        {
            var dresser = new Dresser(this);
            dresser.TakeOffMissing();
            dresser.HideCovered();
        }

        /// <summary>Detaches a part's object from its bone without destroying it.</summary>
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

        /// <summary>Releases and resets everything except the figure.</summary>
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
