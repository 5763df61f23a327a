/*
 * Exercises looks through the calls the game itself makes and checks the records and figures that
 * come out. Tests of plain records build a figure with Ready and need no game. The others start a
 * HeadlessGame and let time pass with Run or RunUntil, so that requested items and looks can
 * arrive. The child's own look is shared static state in AvatarData, so tests that change it first
 * wait for pIsReady. Where a late answer matters, calls follow each other without running the game
 * in between.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Store;

/// <summary>Tests of looks, from their records to the figures that wear them.</summary>
public class LooksTests
{
    /// <summary>
    /// Marks the bundles as loaded although nothing was downloaded, as OutfitLoader.PutOn does
    /// while it changes a record. mAvatar stays unset, so a test that needs a visible figure has to
    /// supply one.
    /// </summary>
    private static AvatarData.InstanceInfo Ready(AvatarData look) => new() { mInstance = look, mBundlesReady = true };

    /// <summary>
    /// Looks must differ within a family, not between families: six children in each of 20
    /// families, from anna0 to finn0 up to anna19 to finn19.
    /// </summary>
    [Test]
    public void BrothersAndSistersBeginWithTheirOwnLooks()
    {
        using var game = HeadlessGame.Start();
        // Boils a look down to text: the first geometry of each part, followed by the X of its
        // colours. Two looks that differ only in a texture, or in Y or Z, count as equal here.
        string Describe(string child) =>
            string.Join(
                ' ',
                DefaultLook
                    .CreateFirst(child, Gender.Male)
                    .Part!.Select(part =>
                        part.Geometries?[0] + string.Concat(part.Offsets?.Select(color => color.X) ?? [])
                    )
            );
        string[] looks = ["anna", "ben", "carla", "dan", "eve", "finn"];
        foreach (var family in Enumerable.Range(0, 20).Select(family => looks.Select(name => name + family).ToArray()))
        {
            // The list has to be in place before Describe is called, so that a first look can be
            // chosen with the brothers and sisters in view.
            LoginManager.pParentInfo = new ParentLoginInfo
            {
                ChildList = [.. family.Select(child => new UserLoginInfo { UserID = child })],
            };
            Assert.That(family.Select(Describe), Is.Unique);
        }
        // The list still holds the last family, anna19 to finn19, so this child isn't in it. Its
        // look must nevertheless be the same on each call, not drawn at random.
        Assert.That(Describe("anna"), Is.EqualTo(Describe("anna")));
        foreach (var look in looks)
        foreach (var gender in new[] { Gender.Male, Gender.Female })
        {
            // Single also fails the test if a first look has no hair or two entries for it.
            var hair = DefaultLook
                .CreateFirst(look, gender)
                .Part!.Single(part => part.PartType == AvatarData.pPartSettings.AVATAR_PART_HAIR)
                .Geometries![0];
            // Find judges by the first entry with this hair. Hair that is marked Unknown suits
            // both genders.
            Assert.That(
                AvatarSettings.pInstance._FirstLooks.Find(first => first._Hair == hair)!._Gender,
                Is.EqualTo(gender).Or.EqualTo(Gender.Unknown)
            );
        }
    }

    /// <summary>
    /// The clothes of the first looks are free items of the wardrobe, so a child that tries on another shirt can go back to its own.
    /// </summary>
    [Test]
    public void WhatAChildBeginsWithIsItsOwn()
    {
        const int wardrobe = 93;
        using var game = HeadlessGame.Start("MainMenuZVQ");
        List<StoreData>? stores = null;
        ItemStoreDataLoader.Load([wardrobe], (found, _) => stores = found, null, -1);
        game.RunUntil(() => stores != null, "the things of the wardrobe");
        // Shape and picture are compared as a pair, so a shirt in a colour that the store doesn't
        // offer fails, even if the store has the shirt.
        var own = stores![0]._Items.Select(item => (item.AssetName, item.Texture?.FirstOrDefault()?.TextureName));
        var worn = AvatarSettings.pInstance._FirstLooks.SelectMany(look =>
            new[] { (look._Hair, look._HairPicture), (look._Top, look._TopPicture), (look._Legs, look._LegsPicture) }
        );
        // The first looks name their content without the RS_DATA/ prefix that the store's items
        // carry. Distinct is needed because the constraint uses up an item of the store with each
        // match, and two looks may share a part.
        Assert.That(
            worn.Select(part => ($"RS_DATA/{part.Item1}", $"RS_DATA/{part.Item2}")).Distinct(),
            Is.SubsetOf(own)
        );
    }

    /// <summary>
    /// The record holds what is easily lost in XML: an ampersand, a null in front of a texture, and
    /// a part with nothing but an attribute.
    /// </summary>
    [Test]
    public void ARecordSurvivesTheJourney()
    {
        var look = AvatarData.CreateDefault(Gender.Male);
        look.DisplayName = "Mo & Co";
        look.Part =
        [
            .. look.Part!,
            new AvatarDataPart("DEFAULT_Hat") { Geometries = ["PLACEHOLDER"], Textures = [null, "a/b"] },
            new AvatarDataPart("Antenna") { Attributes = [new AvatarPartAttribute { Key = "Twist", Value = "3" }] },
        ];
        var text = Utilities.ProcessSendObject(look);
        var read = Utilities.DeserializeFromXml<AvatarData>(text)!;
        using (Assert.EnterMultipleScope())
        {
            // Equal texts alone don't prove enough, since a value that is left out in writing
            // would be missing from both. That is why some values are read directly below.
            Assert.That(Utilities.ProcessSendObject(read), Is.EqualTo(text));
            Assert.That(read.GenderType, Is.EqualTo(Gender.Male));
            Assert.That(read.Part![0].GetVersion(), Is.EqualTo(AvatarData.VERSION));
            // The hat is the last part but one. If the null were dropped, "a/b" would move from
            // the second slot to the first.
            Assert.That(read.Part[^2].Textures![0], Is.Null);
        }
    }

    /// <summary>
    /// Case matters for the placeholder: in small letters it is an ordinary name. Web addresses,
    /// paths that climb out of the folder and drive letters are refused.
    /// </summary>
    [TestCase("wardrobe/hat-cap", true)]
    [TestCase("placeholder", true)]
    [TestCase("PLACEHOLDER", false)]
    [TestCase("Null", false)]
    [TestCase("", false)]
    [TestCase("http://elsewhere/hat", false)]
    [TestCase("../../etc/passwd", false)]
    [TestCase("C:/hat", false)]
    public void OnlyOwnContentIsLoaded(string name, bool isLoaded) =>
        Assert.That(AvatarDataPart.IsResourceValid(name), Is.EqualTo(isLoaded));

    [Test]
    public void WhatIsTriedOnCanBeTakenOff()
    {
        var figure = Ready(new AvatarData(AvatarData.VERSION, default));
        var part = AvatarData.pPartSettings;
        // Gives the torso something of its own to go back to; the face decal has nothing.
        AvatarData.SetGeometry(figure, part.AVATAR_PART_TOP, "a/own", 0);
        foreach (var tried in new[] { "a/first", "a/second" })
        {
            // Trying on twice shows that only the first call saves what was worn before. If the
            // second did so too, "a/first" would come back in the end.
            AvatarData.SetGeometrySaveDefault(figure, part.AVATAR_PART_TOP, tried, 0);
            AvatarData.SetGeometrySaveDefault(figure, part.AVATAR_PART_FACE_DECAL, tried, 0);
        }
        Assert.That(figure.FindPart("torso")!.Geometries![0], Is.EqualTo("a/second"));
        // Version, torso and face decal, plus one saved entry for each of the two parts that were
        // tried on. The second round adds none.
        Assert.That(figure.mInstance!.Part!.Length, Is.EqualTo(5));
        AvatarData.RestorePartData(figure);
        Assert.That(
            figure.mInstance.Part!.Select(one => one.PartType),
            Is.EquivalentTo(new[] { "Version", "Torso" }),
            "a bare place is bare again"
        );
        Assert.That(figure.FindPart("Torso")!.Geometries![0], Is.EqualTo("a/own"));
    }

    [Test]
    public void AFaceThatIsTriedOnKeepsTheColours()
    {
        var figure = Ready(AvatarData.CreateDefault(Gender.Female));
        var skin = figure.FindPart("Head")!.Offsets![0].X;
        AvatarData.SetGeometrySaveDefault(figure, "Head", "a/face", 0);
        // If the new face came without colours, the null would fail the comparison instead of
        // throwing.
        Assert.That(figure.FindPart("Head")!.Offsets?[0].X, Is.EqualTo(skin));
    }

    /// <summary>The first item hides what hangs on the bone, the second one doesn't.</summary>
    [TestCase("Crown_J", 1501, 1510, Description = "buns under a cap and a crown")]
    [TestCase("Bib_J", 1211, 1205, Description = "a bib under a coat and over a hoodie")]
    public void WhatHasNoRoomUnderAThingIsHidden(string bone, int covering, int other)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => AvatarData.pIsReady, "the own look");
        var figure = AvatarData.pInstanceInfo;
        // Puts the item on, waits for its content and returns the bone's size. One axis will do,
        // as PartDresser scales all three alike.
        float Wear(int item)
        {
            AvatarData.SetPartsByItemIDs(figure, [item], false);
            game.RunUntil(() => figure.pIsReady, "the thing");
            return figure.mAvatar!.FindBelow(bone)!.Transform.LocalScale.X;
        }
        // PartDresser shrinks a covered crown to .01, well below this limit.
        Assert.That(Wear(covering), Is.LessThan(.1f));
        // The same figure wears the second item right after the first, so this also shows that the
        // bone returns to its full size.
        Assert.That(Wear(other), Is.EqualTo(1));
    }

    [Test]
    public void OnePictureServesBothShoes()
    {
        var look = AvatarData.CreateDefault(Gender.Female);
        var figure = new CustomAvatarState();
        var feet = look.Part!.Single(part => part.PartType == "Feet");
        feet.Textures = ["wardrobe/red"];
        figure.FromAvatarData(look, true);
        figure.SetColor(CustomAvatarState.pCustomAvatarSettings.EYECOLOR_INDEX, new Color(.25f, .5f, .75f));
        // Writes into the same record that the state was read from, so the part found above shows
        // the result.
        figure.ToAvatarData(Ready(look));
        Assert.That(feet.Textures, Is.EqualTo(new[] { "wardrobe/red", "wardrobe/red" }));
        // The three channels differ, so .5 in Y shows that green has landed there and wasn't
        // swapped with red or blue.
        Assert.That(look.Part!.Single(part => part.PartType == "Head").Offsets![2].Y, Is.EqualTo(.5f));
    }

    [Test]
    public void AProfileFromBeforeASaveChangesNothing()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => AvatarData.pIsReady, "the own look");
        var before = AvatarData.pInstance!.Clone();
        AvatarData.SetPartsByItemIDs(AvatarData.pInstanceInfo, [1501], save: true);
        // Once the save is answered, nothing is waiting to be sent that could protect the hat;
        // only OwnLook.IsNewest still tells that the profile may be outdated.
        game.RunUntil(() => AvatarData.pIsReady && !AvatarData.pIsUnsaved, "the hat");
        AvatarData.Init(before, "", "");
        // Gives an old look that was wrongly accepted the time to replace the hat.
        game.Run(1);
        Assert.That(AvatarData.PartHasGeo("Hat"));
    }

    [Test]
    public void TheLastOfTwoQuickSavesCounts()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => AvatarData.pIsReady, "the own look");
        var pictures = AvatarPhotoManager.Init("PfAvatarPhotoManager")!.pPictureCache;
        foreach (var hat in new[] { "wardrobe/hat-cap", "wardrobe/hat-crown" })
        {
            // Stands for a photo taken before the change. OwnLook removes it with each save, even
            // if an earlier save is still under way and the new one has to wait.
            pictures[UserInfo.pInstance!.UserID!] = new Texture(1, 1);
            AvatarData.SetGeometry("Hat", hat);
            AvatarData.Save();
            Assert.That(pictures, Is.Empty, "a picture with another hat");
        }
        // The game hasn't run since the first save, so that one is unanswered. The second is only
        // noted and is sent by OwnLook.OnSaved.
        Assert.That(AvatarData.pInstanceInfo.mSaveCount, Is.EqualTo(1), "the second could overtake the first");
        game.RunUntil(() => !AvatarData.pIsUnsaved, "the saves");
        AvatarData? kept = null;
        // Asks the server itself, since the record in memory would show the crown even if the cap
        // had been saved last.
        AvatarService.GetAvatarData(Reply<AvatarData>.Then((look, _) => kept = look), null);
        game.RunUntil(() => kept != null, "the look that the server knows");
        Assert.That(kept!.Find("Hat")!.Geometries![0], Is.EqualTo("wardrobe/hat-crown"));
    }

    [Test]
    public void NobodyGetsTheLookOfTheChildBefore()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => AvatarData.pIsReady, "the own look");
        // The outfit is still loading when the child changes, and so is the look requested by the
        // first Init when the second one brings Mo's.
        AvatarData.SetGroupPart(1509);
        AvatarData.Reset();
        AvatarData.Init();
        var next = AvatarData.CreateDefault(Gender.Male);
        next.DisplayName = "Mo";
        AvatarData.Init(next, "", "");
        game.Run(1);
        Assert.That(AvatarData.pInstance?.DisplayName, Is.EqualTo("Mo"), "the answer to the first call comes late");
        Assert.That(AvatarData.PartHasGeo("Hat"), Is.False, "so does the hat that the first child has put on");
    }

    [Test]
    public void EveryLookIsWornAndOthersStayAsTheyAre()
    {
        using var game = HeadlessGame.Start("AvatarCreator");
        game.RunUntil(() => AvatarData.pIsReady, "the own look");
        // Kept as text, to show at the end that dressing somebody else has not written into the
        // child's own record.
        var own = Utilities.ProcessSendObject(AvatarData.pInstance!);
        var other = AvatarData.CreateDefault(Gender.Female);
        other.Part!.Single(part => part.PartType == "Hat").Geometries = ["wardrobe/hat-wizard"];
        other.Part!.Single(part => part.PartType == "Torso").Geometries = ["wardrobe/top-coat"];
        var figure = Ready(other);
        figure.mAvatar = Library.Load<Template>("PfAvatar")!.Copy();
        figure.LoadBundlesAndUpdateAvatar();
        game.RunUntil(() => figure.pIsReady, "somebody else's look");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(AvatarData.GetPartObject(figure.mAvatar.Transform, "Hat", 0), Is.Not.Null);
            Assert.That(
                figure.mAvatar.FindBelow("Bib_J")!.Transform.LocalScale.X,
                Is.LessThan(.1f),
                "an older look has no attribute for its coat"
            );
            Assert.That(
                other.Part!.Any(part => part.PartType == "FaceMask"),
                Is.False,
                "what is worn bare leaves the record"
            );
            Assert.That(Utilities.ProcessSendObject(AvatarData.pInstance!), Is.EqualTo(own));
        }

        // A bare entry in the record must also remove the object from the figure once the part is
        // dressed again.
        AvatarData.SetGeometry(figure, "Hat", "NULL", 0);
        AvatarData.RestoreCurrentPart(figure, "Hat");
        Assert.That(AvatarData.GetPartObject(figure.mAvatar.Transform, "Hat", 0), Is.Null);

        SetAvatarResult? answer = null;
        // The types differ only in case, and the server must still count them as the same part.
        AvatarService.SetAvatar(
            new AvatarData { Part = [new AvatarDataPart("Hat"), new AvatarDataPart("hat")] },
            (_, _, _, reply, _) => answer = reply as SetAvatarResult,
            null
        );
        game.RunUntil(() => answer != null, "the server's opinion of two hats");
        Assert.That(answer!.Success, Is.False);
        Assert.That(answer.StatusCode, Is.EqualTo(AvatarValidationResult.PartTypeDuplicate));

        // Three indices make a triangle. The limit is for the whole figure, with its coat on and
        // its hat off.
        var triangles = figure.mAvatar.GetAllBelow<SkinnedRenderer>().Sum(part => part.Mesh!.Triangles.Length / 3);
        Assert.That(triangles, Is.LessThan(2600));
    }
}
