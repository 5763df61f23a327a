namespace DEZidaz;

/// <summary>Ids of the item categories on the server.</summary>
public static class Category
{
    public const int InvalidID = -1;

    public const int Decorations = 1;
    public const int Plants = 2;
    public const int Seeds = 31;
    public const int Music = 32;
    public const int Tradeable = 16;

    public const int Top = 12;
    public const int Legs = 13;
    public const int Feet = 14;
    public const int Head = 15;
    public const int Eyes = 16;
    public const int Mouths = 17;
    public const int Hair = 18;
    public const int Hat = 19;
    public const int Skins = 20;
    public const int Wing = 228;
    public const int Tail = 234;
    public const int Weapon = 387;
    public const int Sickle = 409;
    public const int WristBand = 410;
    public const int ShoulderPad = 418;
    public const int FacialDecal = 420;
    public const int FacialWarPaint = 421;
    public const int FaceMask = 434;
    public const int Hand = 464;
    public const int Shield = 491;

    public const int Chimney = 21;
    public const int Door = 22;
    public const int Foundation = 23;
    public const int Glass = 24;
    public const int Roof = 25;
    public const int Skin = 26;
    public const int Stairs = 27;
    public const int Trim = 28;
    public const int Wall = 29;
    public const int Window = 30;

    public const int RoomBeds = 240;
    public const int RoomSeating = 241;
    public const int RoomDecorations = 242;
    public const int RoomLighting = 243;
    public const int RoomWallHangings = 244;
    public const int RoomStorage = 245;
    public const int RoomGadgets = 246;
    public const int RoomWindow = 247;
    public const int RoomFloors = 248;
    public const int RoomWallPaper = 249;
    public const int RoomTables = 273;
    public const int RoomSkybox = 329;
    public const int RoomCouchCushions = 367;

    public const int RoomPreHistoric = 250;
    public const int RoomEgyptian = 251;
    public const int RoomGreek = 252;
    public const int RoomMedieval = 253;
    public const int RoomIndustrial = 254;
    public const int RoomFuturistic = 255;
    public const int RoomSpring = 258;
    public const int RoomSummer = 259;
    public const int RoomFall = 260;
    public const int RoomPirates = 261;
    public const int RoomPrincess = 262;
    public const int RoomGarden = 263;
    public const int RoomSports = 264;
    public const int RoomJungle = 265;
    public const int RoomBallerina = 266;
    public const int RoomRockStar = 267;
    public const int RoomOuterSpace = 268;
    public const int RoomRacing = 269;
    public const int Room20thCentury = 274;

    public const int PetFeeding = 328;
    public const int PetBeds = 330;

    public const int Spells = 321;
    public const int Farming = 384;
    public const int FarmAnimals = 391;
    public const int FarmBuildings = 392;
    public const int FarmSeeds = 393;
    public const int FarmDecorations = 394;
    public const int Expansion = 514;
    public const int TimedMissionSlots = 529;
    public const int FarmExpansion = 541;
}
