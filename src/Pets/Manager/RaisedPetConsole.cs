/*
 * Lets a tester inspect and change the current pet from the console. Execute takes the first word
 * as the action and the second as its value; "give" makes a new pet, and the other words need a
 * pet in the scene with its record, which Change then works on. Give and "release" also replace or
 * clear the static current pet in RaisedPetManager, so the commands that follow act on the new
 * state. Numbers are read and written with a decimal point whatever the system's language.
 */
namespace DEZidaz.Pet;

using System.Globalization;

/// <summary>Adds the console command "Pet", which shows and modifies the current pet.</summary>
public class RaisedPetConsole() : ConsoleCommands(new Pet())
{
    private sealed class Pet() : ZVConsole.Command("Pet")
    {
        /// <summary>
        /// Passed to ReadNumber along with the typed value, for a "give" that names no type.
        /// </summary>
        private const int UsualType = 11;
        private const int FishCategory = 384;
        /// <summary>
        /// Added to the energy meter for each fish. The message in Feed spells out the number
        /// itself, so change both together.
        /// </summary>
        private const float FishEnergy = .25f;

        /// <summary>
        /// Change looks up its word here, so a meter word added to its case must be added here too,
        /// or the lookup throws. "full" and "empty" go through all the values.
        /// </summary>
        private static readonly Dictionary<string, RaisedPetMeterType> Meters = new()
        {
            ["happy"] = RaisedPetMeterType.HAPPINESS,
            ["energy"] = RaisedPetMeterType.ENERGY,
            ["hunger"] = RaisedPetMeterType.HUNGER,
        };

        public override string Help() =>
            "Pet < state | give | age | happy | energy | health | fire | clean | release | reset | full | empty | sleep | hunt | addxp>";

        public override void Execute(string[] inArguments)
        {
            if (inArguments.Length == 0)
                return;
            var word = inArguments[0];
            // Null if only the action was typed; the cases that need a value check for that.
            var value = inArguments.ElementAtOrDefault(1);
            if (word == "give")
                Give(PetTexts.ReadNumber(value, UsualType));
            else if (RaisedPetManager.pCurPetInstance is { pData: { } data } pet)
                Change(pet, data, word, value);
            else
                WriteLine("No pet found!!!");
        }

        /// <summary>
        /// A word that matches no case, or lacks the value its case asks for, does nothing and
        /// prints nothing.
        /// </summary>
        private void Change(RaisedPet pet, RaisedPetData data, string word, string? value)
        {
            switch (word)
            {
                case "state":
                    foreach (var line in data.GetDebugString().Split('\n'))
                        WriteLine(line);
                    break;
                case "age":
                    var age = PetTexts.ReadNumber(value);
                    WriteLine(
                        pet.SetAge(age, true, true)
                            ? "- pet age set to " + pet.pCurAgeData!._Name
                            : "- pet age not set." + value
                    );
                    break;
                // Text that isn't a number counts as 0, so "happy abc" empties the meter.
                case "happy" or "energy" or "hunger" when value != null:
                    pet.SetMeter(Meters[word], ReadFloat(value, 0));
                    WriteLine($"- pet meter {word} set to .{Text(ReadFloat(value, 0))}");
                    break;
                // The record is released before the body goes. Clearing the instance makes the
                // next command answer that there is no pet, instead of using a destroyed one.
                case "release":
                    data.ReleasePet(null);
                    Destroy(pet.Owner);
                    RaisedPetManager.pCurPetInstance = null;
                    WriteLine("- pet released.");
                    break;
                case "reset":
                    // Only a pet older than a baby goes back to being one; a baby or an egg stays
                    // as it is and gets the message.
                    if (data.pStage > RaisedPetStage.BABY)
                        data.SetState(RaisedPetStage.BABY, true);
                    else
                        WriteLine("you need to incubate your larva first.");
                    break;
                case "full" or "empty":
                    foreach (var meter in Meters.Values)
                        pet.SetMeter(meter, word == "full" ? 1 : 0);
                    WriteLine("- all pet meters set " + word);
                    break;
                case "meter":
                    WriteLine(
                        $"Happy : {Text(pet.GetMeterValue(RaisedPetMeterType.HAPPINESS))}, Energy : {Text(pet.GetMeterValue(RaisedPetMeterType.ENERGY))}"
                    );
                    break;
                case "sleep":
                    RaisedPetManager.pInstance?.DoSleepPrompt(pet, false);
                    break;
                case "hunt" when value != null:
                    // Whatever the pet reports its actions to gets the count; text that isn't a
                    // number counts as 1.
                    if (pet._ActionDoneMessageObject != null)
                        pet._ActionDoneMessageObject.Send("UpdateCollectionCount", ReadFloat(value, 1));
                    else
                        WriteLine("Error !!! No message object");
                    break;
                case "feed" when value == "fish":
                    Feed(pet);
                    break;
                case "addxp" when value != null:
                    WriteLine($"- {PetTexts.Write(PetTexts.ReadNumber(value))} xp add to pet.");
                    break;
            }
        }

        private static void Give(int type)
        {
            var config = RaisedPetManager.pConfigData;
            // The pattern takes the first model of the first age. An unknown type, a type without
            // models or a missing manager ends the command silently, before anything has changed.
            if (
                config == null
                || config.FindRaisedPetTypeInfo(type) is not { } kind
                || kind._AgeData is not [{ _PetResList: [var model, ..] }, ..]
                || RaisedPetManager.pInstance is not { } manager
            )
                return;
            var pet = RaisedPetData.CreateCustomizedPetData(
                type,
                RaisedPetStage.BABY,
                model._Prefab,
                Gender.Male,
                null,
                false
            );
            pet.Name = kind._Name;
            // The old body is destroyed and the instance cleared before CreatePet, so that two
            // pets don't stand in the scene.
            if (RaisedPetManager.pCurPetInstance is { } old)
                Destroy(old.Owner);
            RaisedPetManager.pCurPetInstance = null;
            RaisedPetManager.pCurPetData = pet;
            RaisedPetManager.CreatePet(pet, Vector3.Zero, Quaternion.Identity, manager.Owner);
            manager.pSetFollowAvatar = false;
            manager.pCreateInstance = false;
            RaisedPetManager.pCurrentPetType = type;
            // Comes last, once the pet is the current one: it enters the record as the active pet
            // of its type.
            RaisedPetData.UpdateActivePet(type, pet);
        }

        private void Feed(RaisedPet pet)
        {
            if (CommonInventoryData.pInstance is not { } things)
                return;
            // Covers both null and an empty list. Rows that exist but hold no item or a quantity
            // of 0 lead to the second message below.
            if (things.GetItems(FishCategory) is not { Length: > 0 } fish)
            {
                WriteLine("Error !!! No Fish found");
                return;
            }
            if (Array.Find(fish, row => row is { Item: not null, Quantity: > 0 }) is not { } eaten)
            {
                WriteLine("No Fish found in Inventory");
                return;
            }
            things.RemoveItem(eaten.Item!.ItemID, true);
            if (RaisedPetManager.pInstance != null)
                pet.UpdateMeter(RaisedPetMeterType.ENERGY, FishEnergy);
            WriteLine($"Fed fish {eaten.Item}increased meter by 0.25");
        }

        /// <summary>
        /// With the invariant culture "0.5" is a half on every system, while the comma only groups
        /// digits, so "0,5" reads as 5.
        /// </summary>
        private static float ReadFloat(string text, float otherwise) =>
            float.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

        private static string Text(float value) => value.ToString(CultureInfo.InvariantCulture);
    }
}
