/*
 * Lists a recipe for each item and wraps every builder in the same frame: paint height, a turn
 * towards the camera and a facing. The builders in the sibling classes therefore model an object
 * that faces +z and need not know about the portrait. ColourOf ties colours to rarities for this
 * list and for the classes that build manuals and speed-ups.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Items;

/// <summary>
/// An object for every item. They are only rendered into sprites, the smallest 24 pixels wide, so each is one bold shape in few colours.
/// </summary>
internal static class ItemModels
{
    /// <summary>Turns what faces +z towards the portrait's camera.</summary>
    private const float TO_CAMERA = -35;

    /// <summary>
    /// The rarity's enum name is appended, as in Random_Item_Epic, so renaming an enum member
    /// renames its models.
    /// </summary>
    private const string RANDOM_ITEM = "Random_Item_", RANDOM_CARD = "Random_Hero_";

    /// <summary>
    /// Each read builds a new list. The number at the end of an entry is in degrees and is added to
    /// TO_CAMERA. Boxes are made for every Rarity, NumTypes included, while cards leave NumTypes
    /// out.
    /// </summary>
    public static IEnumerable<ModelRecipe> All =>
    [
        Item("Item_Speed5", SpeedUps.Thermos, 15),
        Item("Item_Speed30", SpeedUps.TwoThermoses, 10),
        Item("Item_Speed120", SpeedUps.Gloves, 10),
        Item("Item_Speed480", SpeedUps.Crane, 25),
        Item("Item_Manual_Common", Manuals.Pamphlet, 15),
        Item("Item_Manual_Rare", Manuals.Handbook, -26),
        Item("Item_Manual_Epic", Manuals.Annotated, -26),
        Item("Item_Manual_Legendary", Manuals.InItsTin, -24),
        Item("Item_Medal1", Buttons.Tin, 12),
        Item("Item_Medal2", Buttons.Brass, 12),
        Item("Item_Medal3", Buttons.Enamel, 12),
        Item("Item_Kit_Troop", Kits.Boots, 15),
        Item("Item_Kit_Vehicle", Kits.Tools, 22),
        Item("Item_Kit_Hero", Kits.Portrait, 16),
        .. Enum.GetValues<Rarity>().Select(rarity => Item(RANDOM_ITEM + rarity, m => Surprises.Box(m, ColourOf(rarity)), 25)),
        .. Enum.GetValues<Rarity>().Where(static rarity => rarity != Rarity.NumTypes)
            .Select(rarity => Item(RANDOM_CARD + rarity, m => Surprises.Cards(m, ColourOf(rarity), 2), 10)),
    ];

    /// <summary>
    /// NumTypes has no colour of its own and falls through to plain wood.
    /// </summary>
    public static Vector3 ColourOf(Rarity rarity) => rarity switch
    {
        Rarity.Common => Hex(0x9DB4C3),
        Rarity.Rare => Hex(0x3FA6FF),
        Rarity.Epic => Hex(0xB86BFF),
        Rarity.Legendary => Hex(0xFFB52E),
        _ => Plank,
    };

    private static ModelRecipe Item(string name, Action<MeshBuilder> build, float turn) => new(name, m =>
    {
        m.PaintHeight = 1;
        // A turn of 25 leaves -35 + 25 = -10 degrees in all. The scope covers the whole build, so
        // the object turns as one.
        using (m.At(TurnY(TO_CAMERA + turn)))
            build(m);
    })
    { Facing = ModelFacing.Backward };
}
