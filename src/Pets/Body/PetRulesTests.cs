/*
 * Checks the rules of pet care mostly as plain calls with numbers, without starting a game. Most
 * tests pass values straight to a static rule and compare its result; those for moods and needs
 * add a bare component to a scene object and apply the rule to it. The last test builds a small
 * mesh and compares pixels on both sides of a seam.
 */
namespace DEZidaz.Pet;

/// <summary>Unit tests of the rules for moods, skills and needs.</summary>
public class PetRulesTests
{
    /// <summary>
    /// Growth takes a larger total early and a smaller one later: the cases below expect it with 6
    /// after 30 hours, but with 5 not until 80.
    /// </summary>
    private static readonly PetAgeData Teen = new()
    {
        _SkillsRequired = [Requires(PetSkills.PLAY, 3), Requires(PetSkills.CARE, 2)],
        _MinTotalSkillLevelToNextAge = 6,
        _MaxTotalSkillLevelToNextAge = 5,
        _MinHours = 24,
        _MaxHours = 72,
    };

    // Between two thresholds, the previous mood stays.
    [TestCase(.76f, 1f, 1f, Character_Mood.angry, "happy full ")]
    [TestCase(.6f, .9f, 1f, Character_Mood.angry, "angry ")]
    [TestCase(.45f, .95f, 1f, Character_Mood.happy, "sad ")]
    [TestCase(.29f, .96f, 1f, Character_Mood.happy, "angry full ")]
    [TestCase(1f, .04f, 1f, Character_Mood.angry, "sad ")]
    [TestCase(1f, .5f, .09f, Character_Mood.angry, "sad tired ")]
    public void FeelsByItsNeeds(float happiness, float fullness, float energy, Character_Mood before, string expected)
    {
        // The earlier mood is set first because it can survive: at a happiness of .6 no rule
        // replaces angry, so angry is still expected.
        var pet = new SceneObject("Pet").Add<Character>();
        pet.SetMood(before, true);
        // Each pair switches one mood on or off, and moods that aren't named stay as they were.
        foreach (var (mood, on) in PetFeelings.Of(happiness, fullness, energy))
            pet.SetMood(mood, on);
        // Several moods can hold at once; each adds its name and a space, as in "sad tired ".
        Assert.That(pet.GetMoodString(pet.mMood), Is.EqualTo(expected));
    }

    /// <summary>
    /// In the last case play is 5 and care 1, yet the total is 5: care is below its required 2 and
    /// adds nothing. So growth isn't due at 30 hours, although the plain sum would be 6.
    /// </summary>
    [TestCase(4, 2, 10, false, 6)]
    [TestCase(4, 2, 30, true, 6)]
    [TestCase(3, 2, 30, false, 5)]
    [TestCase(3, 2, 80, true, 5)]
    [TestCase(5, 1, 30, false, 5)]
    public void GrowsWhenItHasLearnedEnough(float play, float care, double hours, bool isDue, float total)
    {
        // The lambda replaces the lookup in a pet's record. Whatever isn't PLAY gets the care
        // level, which fits the two skills that Teen requires.
        var grows = PetGrowth.IsDue(
            Teen,
            required => required._Skill.SkillInfo == PetSkills.PLAY ? play : care,
            hours,
            out var learned
        );
        // The total is compared even when growth isn't due, since it is reported either way.
        Assert.That((grows, learned), Is.EqualTo((isDue, total)));
    }

    /// <summary>
    /// Number of one-second ticks, whether autosave is timed, then the remaining need and the number of saves.
    /// </summary>
    [TestCase(9, false, 1f, 0)]
    [TestCase(30, false, .7f, 3)]
    [TestCase(30, true, .7f, 1)]
    public void NeedsSinkInStepsAndAreSavedWithThem(int seconds, bool byTheClock, float left, int saves)
    {
        var pet = new SceneObject("Pet").Add<RaisedPet>();
        pet._UseMeterAutoSaving = byTheClock;
        // Matters just when saving is timed: 30 seconds then contain one save instead of three.
        pet._MeterAutoSaveFrequency = 20;
        pet.pData = new RaisedPetData();
        var needs = new PetMeters(pet);
        var kind = new RaisedPetTypeInfo { _Meters = [new() { _DecreaseRate = .01f, _MeterIdx = -1 }] };
        needs.Build(kind, pet.pData, false);
        var saved = 0;
        for (var second = 0; second < seconds; second++)
        {
            // Each call passes one second, and the need drops once per 10 seconds. After 9 calls
            // it is still 1; after 30 it has lost three steps of 10 * .01, which leaves .7.
            needs.Sink(1, 10);
            saved += pet.pData.mIsDirty ? 1 : 0;
            // Plays the part of the saver. If the flag stayed set, each later tick would be
            // counted as another save.
            pet.pData.mIsDirty = false;
        }
        Assert.That(needs.Get(default), Is.EqualTo(left).Within(.0001f));
        Assert.That(saved, Is.EqualTo(saves));
    }

    /// <summary>
    /// The two lookups complement each other here: eating from a cup has a task skill but no
    /// ordinary one, and following the laser the reverse.
    /// </summary>
    [Test]
    public void EachActionTeachesOneThing()
    {
        using (Assert.EnterMultipleScope())
        {
            Assert.That(PetGrowth.GetSkill(PetActions.EATCUP), Is.Null);
            Assert.That(PetGrowth.GetTaskSkill(PetActions.EATCUP), Is.EqualTo(PetSkills.EAT));
            Assert.That(PetGrowth.GetSkill(PetActions.FOLLOWLASER), Is.EqualTo(PetSkills.PLAY));
            Assert.That(PetGrowth.GetTaskSkill(PetActions.FOLLOWLASER), Is.Null);
        }
    }

    /// <summary>
    /// A missing skill and one at level 0 both rise to 1, even if the record was updated today.
    /// From level 2 on the date decides: null means no growth on the same day, and a day later 2
    /// becomes 3.
    /// </summary>
    [TestCase(null, 0, 1f)]
    [TestCase(0f, 0, 1f)]
    [TestCase(2f, 0, null)]
    [TestCase(2f, 1, 3f)]
    public void ASkillGrowsOnceADay(float? known, int daysAgo, float? expected)
    {
        // Noon in local time, converted afterward, so that an hour later is still the same local
        // day in whatever time zone the test runs.
        var noon = DateTime.SpecifyKind(new DateTime(2026, 5, 5, 12, 0, 0), DateTimeKind.Local).ToUniversalTime();
        var skill = known is { } level
            ? new RaisedPetSkill { Value = level, UpdateDate = noon.AddDays(-daysAgo) }
            : null;
        Assert.That(PetGrowth.Practise(skill, noon.AddHours(1)), Is.EqualTo(expected));
    }

    /// <summary>
    /// Food and toys follow different rules: a tired pet refuses the berry but takes the chew toy,
    /// even when sated, and an angry pet takes the bowl.
    /// </summary>
    [TestCase(PetToyType.FOODBOWL, Character_Mood.angry, true, false, true)]
    [TestCase(PetToyType.FOODBOWL, Character_Mood.happy, false, false, false)]
    [TestCase(PetToyType.FOODBOTTLE, Character_Mood.full, true, true, false)]
    [TestCase(PetToyType.FOODCUP, Character_Mood.full, true, false, false)]
    [TestCase(PetToyType.FOODFIREBERRY, Character_Mood.tired, true, false, false)]
    [TestCase(PetToyType.CHEWTOY, Character_Mood.tired, true, true, true)]
    [TestCase(PetToyType.TOW, Character_Mood.angry | Character_Mood.full, true, false, false)]
    public void TakesWhatItIsInTheMoodFor(
        PetToyType thing,
        Character_Mood moods,
        bool isOfItsAge,
        bool isSated,
        bool takes
    ) => Assert.That(PetTaste.Takes(thing, moods, isOfItsAge, isSated), Is.EqualTo(takes));

    /// <summary>Seconds that the child pulls, seconds until the game ends after that, and whether it counts.</summary>
    [TestCase(0, 10, false)]
    [TestCase(3, 5, false)]
    [TestCase(6, 5, true)]
    public void ARopeThatNobodyPullsIsGivenBack(float pulled, float end, bool counts)
    {
        // Multiples of .25 are exact in a float, so the sums below can be compared for equality.
        const float Tick = .25f;
        var times = new RopeTimes();
        times.Begin();
        for (var time = 0f; time < pulled; time += Tick)
            times.Pull(isHeld: true, Tick);
        // Starts at one tick because the call to Wait that returns true never reaches the loop's
        // body. For an end at 5 seconds, 19 calls return false and the 20th returns true.
        var waited = Tick;
        while (!times.Wait(Tick))
            waited += Tick;
        // The items are evaluated from left to right, so Counts is read before Wait is called once
        // more. That extra call must return false: the end is announced once.
        Assert.That((waited, times.Counts, times.Wait(Tick)), Is.EqualTo((end, counts, false)));
    }

    /// <summary>Angles in degrees from straight ahead: of the target, and of the resulting look direction.</summary>
    [TestCase(60, 1, 60)]
    [TestCase(60, .5f, 30)]
    [TestCase(100, 1, 0, Description = "what lies behind isn't followed")]
    public void ANeckTurnsOnlySoFar(float thing, float share, float expected)
    {
        // The target is turned sideways from straight ahead and placed 3 units away; just the
        // angle of the result is compared. With a share of .5, a target at 60 degrees gives 30.
        var way = Vector3.Transform(Vector3.UnitZ, Maths.Turn(0, thing, 0));
        var look = Neck.Follow(Vector3.UnitZ, way * 3, Vector3.UnitZ, .1f, share);
        Assert.That(Maths.Angle(Vector3.UnitZ, look), Is.EqualTo(expected).Within(.1f));
    }

    /// <summary>
    /// A limit belongs to the dirtier side: .76 has no layer (-1), while .75 already has layer 0.
    /// The last layer, 3, is expected at 0 but not yet at .01.
    /// </summary>
    [Test]
    public void DirtComesAtEachQuarter() =>
        Assert.That(
            new[] { 1, .76f, .75f, .5f, .26f, .25f, .01f, 0 }.Select(PetDirt.LayerOf),
            Is.EqualTo(new[] { -1, -1, 0, 1, 1, 2, 2, 3 })
        );

    /// <summary>
    /// Builds a requirement for Teen; it is static because a static field's initializer calls it.
    /// </summary>
    private static PetSkillRequirements Requires(PetSkills skill, float level) =>
        new()
        {
            _Skill = new() { SkillInfo = skill },
            _Level = level,
        };

    /// <summary>Two quads that share an edge on the body but are separate in the UV layout.</summary>
    [Test]
    public void MarksOnACoatAreWholeAtItsSeams()
    {
        // An alpha of 32 out of 255 is about .13, well below the .5 that tells a mark further
        // down.
        var coat = new Color32(255, 255, 255, 32);
        // Vertices 1 and 4 share a position, as do 3 and 6, but their texture coordinates lie
        // apart: the seam is at x = .4 for the left quad and at x = .6 for the right.
        var body = new Mesh
        {
            Positions =
            [
                new(-1, 0, 0),
                new(0, 0, 0),
                new(-1, 1, 0),
                new(0, 1, 0),
                new(0, 0, 0),
                new(1, 0, 0),
                new(0, 1, 0),
                new(1, 1, 0),
            ],
            TextureCoordinates =
            [
                new(.1f, .1f),
                new(.4f, .1f),
                new(.1f, .4f),
                new(.4f, .4f),
                new(.6f, .6f),
                new(.9f, .6f),
                new(.6f, .9f),
                new(.9f, .9f),
            ],
            Normals = [.. Enumerable.Repeat(-Vector3.UnitZ, 8)],
            Colors = [.. Enumerable.Repeat(coat, 8)],
            Triangles = [0, 2, 1, 1, 2, 3, 4, 6, 5, 5, 6, 7],
            Box = new Bounds(new(0, .5f, 0), new(2, 1, 0)),
        };
        // Filled with one opaque color, so each pixel of the mark has full alpha.
        var mark = new Texture(8, 8);
        mark.Pixels.Fill(Color.Red);
        var sewn = CoatTailor.Sew(body, mark);
        // Walks up the seam in 100 steps, from .001 to .298 of its .3 length, and reads the same
        // point of the body on both sides. The pixel columns are 203 and 308, each just inside its
        // own quad on a texture 512 wide.
        var edge = Enumerable
            .Range(0, 100)
            .Select(i => .001f + i * .003f)
            .Select(way =>
                (
                    Left: sewn.GetPixel((int)(.4f * 512) - 1, (int)((.1f + way) * 512)).A > .5f,
                    Right: sewn.GetPixel((int)(.6f * 512) + 1, (int)((.6f + way) * 512)).A > .5f
                )
            )
            .ToList();
        // Without this check the next one would also pass on a seam that no mark crosses or that
        // is covered completely.
        Assert.That(edge.Count(place => place.Left), Is.InRange(5, 95), "a mark lies across");
        // Up to 11 of the 100 points may differ, which leaves room for rounding to pixels at the
        // rims of the marks.
        Assert.That(edge.Count(place => place.Left != place.Right), Is.LessThan(12));
    }
}
