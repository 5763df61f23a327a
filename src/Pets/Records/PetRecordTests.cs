/*
 * Checks how a pet's record looks to the outside and how it is kept in memory: its XML, its
 * one-line text, its attributes, the handling of service replies, and the choice of the current
 * pet and of its points. The format tests mostly write a record, read it into a second one and
 * compare the two. The reply tests call ServiceEventHandler directly with made-up answers, so no
 * server is involved. Several tests fill static lists of RaisedPetData, which makes the cleanup
 * after each test part of the setup.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Pet;

/// <summary>Unit tests of a pet's record and its formats.</summary>
public class PetRecordTests
{
    /// <summary>
    /// NUnit runs this after each test, so that pets put into static lists by one test don't reach
    /// the next.
    /// </summary>
    [TearDown]
    public void End() => Stage.Reset();

    [Test]
    public void TheServerSeesTheRecordInItsOwnOrder()
    {
        var pet = new RaisedPetData
        {
            RaisedPetID = 7,
            Name = "Bo",
            PetTypeID = 2,
            Gender = Gender.Female,
            Colors = [new() { Red = .5f }],
        };
        pet.SetAttrData("Trick", "3", DataType.INT);
        pet.SetAccessory(RaisedPetAccType.Hat, "A", null, 42);
        // Line breaks and indentation are removed so that the expected elements can be compared as
        // one run of text. Their order matters as much as their values.
        var text = XmlRecords.Write(pet, typeof(RaisedPetData), "utf-8").Replace("\n", "").Replace("  ", "");
        // The item ID 42 has no element of its own: it follows the geometry after an '&', which
        // XML escapes. Empty nullable values appear as xsi:nil, whereas the accessory's null
        // texture has no element at all.
        Assert.That(
            text,
            Does.Contain(
                "<id>7</id><eid xsi:nil=\"true\" /><uid>00000000-0000-0000-0000-000000000000</uid><n>Bo</n><ptid>2</ptid><ip xsi:nil=\"true\" /><gd>2</gd>"
                    + "<ac><tp>Hat</tp><g>A&amp;42</g><uiid xsi:nil=\"true\" /></ac><at><k>Trick</k><v>3</v><dt>7</dt></at><c><o>0</o><r>0.5</r><g>0</g><b>0</b></c><is>false</is><ir>false</ir>"
            )
        );
        // Reading must undo the escaping and split the ID from the geometry again.
        Assert.That(
            (
                (RaisedPetData)
                    XmlRecords.Read(XmlRecords.Write(pet, typeof(RaisedPetData), "utf-8"), typeof(RaisedPetData))!
            ).GetAccessoryItemID(RaisedPetAccType.Hat),
            Is.EqualTo(42)
        );
    }

    [Test]
    public void AnAccessoryLeavesItsPlaceEmpty()
    {
        var pet = new RaisedPetData();
        pet.SetAccessory(RaisedPetAccType.Hat, "A", null, 1);
        // A second hat replaces the first, so the array keeps one entry per type here instead of
        // growing.
        pet.SetAccessory(RaisedPetAccType.Hat, "B", null, 42);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(pet.Accessories!.Length, Is.EqualTo(1));
            Assert.That(pet.GetAccessoryGeometry("Hat"), Is.EqualTo("B"));
            Assert.That(pet.HasAccessory(42));
        }
        // Removal empties the entry but keeps it in the array: the length stays 1, and the item ID
        // reads as 0.
        pet.RemoveAccessory(RaisedPetAccType.Hat);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(pet.Accessories.Length, Is.EqualTo(1));
            Assert.That(pet.GetAccessoryItemID(RaisedPetAccType.Hat), Is.EqualTo(0));
            Assert.That(pet.HasAccessory(42), Is.False);
        }
    }

    [Test]
    public void OnlyNewAttributesAreMarked()
    {
        var pet = new RaisedPetData();
        pet.SetAttrData("A", "1", DataType.INT);
        // PetSaves clears the names in the same way once a save is sent. It sends just the
        // attributes named here, so an unchanged value must add no name, and a changed one must.
        pet.mChangedAttributeNames.Clear();
        pet.SetAttrData("A", "1", DataType.INT);
        Assert.That(pet.mChangedAttributeNames, Is.Empty);
        pet.SetAttrData("A", "2", DataType.INT);
        Assert.That(pet.mChangedAttributeNames, Is.EqualTo(new[] { "A" }));
    }

    [Test]
    public void APetFitsIntoOneLine()
    {
        var pet = new RaisedPetData
        {
            PetTypeID = 3,
            Geometry = "G",
            pStage = RaisedPetStage.TEEN,
            pIsSleeping = true,
        };
        // Texture, image position, colors, accessories and the generated flag are unset and thus
        // missing. The two T's differ: "A$T" is the stage TEEN, "P$T" means asleep.
        Assert.That(pet.SaveToResStringEx("1"), Is.EqualTo("U$1*I$3*G$G*A$T*P$T*"));
        pet.SetColors([new Color(1, .5f, 0)]);
        pet.SetAccessory(RaisedPetAccType.Hat, "H", "T", 4);
        pet.pTextureGenerated = true;
        var back = RaisedPetData.LoadFromResString(pet.SaveToResStringEx("1"), out var rider);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(rider, Is.EqualTo("1"));
            Assert.That(back.pStage, Is.EqualTo(RaisedPetStage.TEEN));
            Assert.That(back.GetAccessoryItemID(RaisedPetAccType.Hat), Is.EqualTo(4));
            Assert.That(back.pTextureGenerated);
            Assert.That(back.Colors!.Length, Is.EqualTo(1));
            // Red is compared because 1 survives the 99 steps exactly; the green of 0.5 would come
            // back slightly lower.
            Assert.That(back.Colors[0].Red, Is.EqualTo(1f));
        }
        // The first field has no '$', so the positions count: sender's text, type, geometry, then
        // three numbers per color. 99 of 99 in all three channels is white, and the stage is ADULT
        // because this format has none.
        var old = RaisedPetData.LoadFromResString("1*2*G*99*99*99", out _);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(old.PetTypeID, Is.EqualTo(2));
            Assert.That(old.Geometry, Is.EqualTo("G"));
            Assert.That(old.GetColor(0), Is.EqualTo(Color.White));
            Assert.That(old.pStage, Is.EqualTo(RaisedPetStage.ADULT));
        }
    }

    [Test]
    public void WhatTheAttributesSayIsReadBack()
    {
        // The stage matters for more than its own check: PetNotes writes the generated flag only
        // for pets past EGGINHAND. The numbers differ from one another, so mixed-up keys would
        // show.
        var pet = new RaisedPetData
        {
            pStage = RaisedPetStage.BABY,
            pHatchResStartIdx = 6,
            pHatchResEndIdx = 8,
            pPriority = 5,
            pIncubatorID = 2,
            pIsNameCustomized = true,
            pTextureGenerated = true,
        };
        pet.pHatchEndTime = new DateTime(2026, 3, 4, 13, 5, 6, DateTimeKind.Utc);
        pet.pLastGrowthTime = new DateTime(2026, 12, 24, 0, 0, 0, DateTimeKind.Utc);
        pet.pFoodEffect[3] = pet.pHatchEndTime;
        pet.GrowthState = new RaisedPetGrowthState { Name = "Baby" };
        pet.SetupSaveData();
        Assert.That(pet.FindAttrData("HatchTime")!.Value, Is.EqualTo("3/4/2026 1:05:06 PM"));
        // The second record gets nothing but the attributes and the growth state, so whatever
        // matches below must have passed through them. PetNotes writes no attribute for the stage,
        // which is why the growth state comes along.
        var back = new RaisedPetData { Attributes = pet.Attributes, GrowthState = pet.GrowthState };
        back.ResolveLoadedData(true);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(back.pStage, Is.EqualTo(RaisedPetStage.BABY));
            Assert.That(back.pHatchResStartIdx, Is.EqualTo(6));
            Assert.That(back.pHatchResEndIdx, Is.EqualTo(8));
            Assert.That(back.pPriority, Is.EqualTo(5));
            Assert.That(back.pIncubatorID, Is.EqualTo(2));
            Assert.That(back.pIsNameCustomized);
            Assert.That(back.pTextureGenerated);
            Assert.That(back.pHatchEndTime, Is.EqualTo(pet.pHatchEndTime));
            Assert.That(back.pLastGrowthTime, Is.EqualTo(pet.pLastGrowthTime));
            Assert.That(back.pFoodEffect[3], Is.EqualTo(pet.pHatchEndTime));
        }
    }

    [Test]
    public void APetThatAListBroughtFirstHasOneRecord()
    {
        var known = new RaisedPetData { RaisedPetID = 7, PetTypeID = 1 };
        known.AppendToActivePet();
        RaisedPetData? made = null;
        RaisedPetData.ServiceEventHandler(
            PetService.CREATE_RAISED_PET,
            false,
            new RaisedPetData { RaisedPetID = 7, PetTypeID = 1 },
            new RaisedPetCreateData { mCallback = (_, pet, _) => made = pet }
        );
        // The reply holds another object with the same ID 7. The callback must get the instance
        // already in the list, or two records would stand for one pet.
        Assert.That(made, Is.SameAs(known));
    }

    /// <summary>The pet that was selected before now waits at home.</summary>
    [Test]
    public void AnAnswerThatComesLateChangesNothing()
    {
        static RaisedPetData Pet(int id, int kind) => new() { RaisedPetID = id, PetTypeID = kind };
        var chosen = Pet(1, 3);
        var former = Pet(2, 1);
        chosen.AppendToActivePet();
        RaisedPetData.pInactivePets.Add(former);
        // Starts at 0, which is no pet's type here, so a callback that isn't run fails the test.
        var kind = 0;
        // This answer still names pet 2 as selected, although pet 1 of type 3 is active by now.
        // The callback must report type 3.
        RaisedPetData.ServiceEventHandler(
            PetService.GET_SELECTED_RAISED_PET,
            false,
            new[] { Pet(2, 1) },
            new RaisedPetGetData { mCallback = (type, _, _) => kind = type }
        );
        // The opposite case: the answer lists the active pet 1 as unselected, and it must not move
        // to the inactive ones.
        RaisedPetData.ServiceEventHandler(
            PetService.GET_UNSELECTED_PETS_BY_TYPES,
            false,
            new[] { Pet(1, 3) },
            new RaisedPetsGetData { mTypes = [1, 3] }
        );
        Assert.That(kind, Is.EqualTo(3));
        Assert.That(RaisedPetData.GetActiveWyrmlings(), Is.EqualTo(new[] { chosen }));
        Assert.That(RaisedPetData.pInactivePets, Is.EqualTo(new[] { former }));
    }

    // Each pet's priority and whether it is selected, then the index of the expected one.
    [TestCase("0- 5+ 5+", 2)]
    [TestCase("9- 5+", 0)]
    [TestCase("0- 0-", 0)]
    public void TheCurrentPetIsTheSelectedOneThatCountsMost(string pets, int current)
    {
        // "5+" becomes priority 5 and selected, "9-" priority 9 and not selected. IDs start at 1,
        // so the expected index 2 means ID 3.
        RaisedPetData.pActivePets[1] =
        [
            .. pets.Split(' ')
                .Select(
                    (pet, id) =>
                        new RaisedPetData
                        {
                            RaisedPetID = id + 1,
                            PetTypeID = 1,
                            pPriority = pet[0] - '0',
                            IsSelected = pet[1] == '+',
                        }
                ),
        ];
        // Priority comes before selection: in "9- 5+" the unselected pet wins with 9. On a tie,
        // the later of two selected pets wins, but the first of two unselected ones.
        Assert.That(RaisedPetData.GetCurrentInstance(1)!.RaisedPetID, Is.EqualTo(current + 1));
    }

    [Test]
    public void TheOwnKindOfPointsWins()
    {
        Guid first = Guid.NewGuid();
        Guid second = Guid.NewGuid();
        UserAchievementInfo Stand(Guid pet, int kind, int points) =>
            new()
            {
                UserID = pet,
                PointTypeID = kind,
                AchievementPointTotal = points,
                RankID = 3,
            };
        // Both pets have points of kinds 1 and 8. Kind 8 must win even where it has fewer points:
        // 4 over 9 for the first pet, 5 over 7 for the second.
        var chosen = PetRankData.ChooseStandings([
            Stand(first, 1, 9),
            Stand(second, 8, 5),
            Stand(second, 1, 7),
            Stand(first, 8, 4),
        ]);
        Assert.That(
            chosen.Select(one => (one.UserID, one.AchievementPointTotal)),
            Is.EqualTo(new (Guid?, int?)[] { (second, 5), (first, 4) })
        );
        // With points of kind 1 alone, the pet gets a fresh standing of kind 8 with 0 points and
        // rank 1; neither the 9 points nor rank 3 carry over.
        Assert.That(
            PetRankData.ChooseStandings([Stand(first, 1, 9)])[0]
                is { PointTypeID: 8, AchievementPointTotal: 0, RankID: 1 }
        );
    }
}
