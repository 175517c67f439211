/*
 * Gathers the images that the design tables and some fixed lists call for, and reports those that
 * no asset provides. Check joins what Cards, Named, Events and Fixed ask for, drops repeats and
 * empty names, and looks up the rest in the content set. The sheet that goes with each request
 * plays no part in the search; it only decides, in ReportMissing, which file the problem points to
 * and what advice it gives.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>
/// Every image that the game requests exists in the expected bundle. Fallbacks are meant for other content versions, not for ours.
/// </summary>
internal sealed class ImageCheck : IContentCheck
{
    /// <summary>Matches whichever bundle the catalogue names.</summary>
    private const string ANY = "";

    /// <summary>Images of cards and items are rendered from models; all others are composed.</summary>
    private const string COMPOSED = "pictures/composed.json", CAST = "CastModels.cs", ATTRIBUTES = "attributes", PIECES = "pieces";

    /// <summary>
    /// Says where to list the model for an image of each sheet. A sheet without an entry gets the
    /// advice for icons or for composed images instead.
    /// </summary>
    private static readonly Dictionary<string, string> s_Lists = new()
    {
        ["UnitData"] = CAST,
        ["SpellData"] = CAST,
        ["BuildingData"] = "BuildingLooks.cs",
        ["ItemData"] = "ItemModels.cs",
        [PIECES] = "StorePacks.cs",
    };

    /// <summary>
    /// Fixed asks for these like any other image, so the build fails if one is gone.
    /// </summary>
    private static readonly string[] s_Fallbacks = ["Card_Default", "Sp_Default", "Build_Default", "Ab_Default", "Bundle_Standard02"];

    public IEnumerable<Problem> Check(ContentSet content)
    {
        // The parts of these tuples are all strings, so the compiler does not notice when a source
        // yields them in another order than sheet, bundle, picture.
        IEnumerable<(string Sheet, string Bundle, string Picture)> asked =
            [.. Cards(content), .. Named(content.Tables), .. Events(content.Tables), .. Fixed(content.Tables)];
        // Distinct compares all three parts: a spell that two soldiers share is reported once, but
        // a picture missing under two sheets or in two bundles is reported for each. Empty names
        // are rows that ask for no picture.
        return asked.Distinct().Where(one => one.Picture.Length > 0 && !Exists(content, one.Bundle, one.Picture))
            .Select(static one => ReportMissing(one.Sheet, one.Bundle, one.Picture));
    }

    private static Problem ReportMissing(string sheet, string bundle, string image)
    {
        if (s_Lists.TryGetValue(sheet, out string? models))
            return new Problem(models, image, "", "there is no image with this name; list the model here from which it is rendered");
        // The picture already starts with Icon_, so the path needs only the folder and the
        // extension.
        if (sheet == ATTRIBUTES)
            return Problem.At($"pictures/icons/{image}.svg", 1, "draw this icon for the stat of its name");
        string place = bundle == ANY ? "" : $" in {bundle}";
        return new Problem(COMPOSED, image, "", $"there is no image with this name{place}; list it here");
    }

    /// <summary>
    /// The lookup ignores case and gives an empty sequence for an unknown name. Even where the
    /// bundle is open it must be one of sprites, or a model or sound of the same name would pass
    /// for the image.
    /// </summary>
    private static bool Exists(ContentSet content, string bundle, string image) =>
        content.Assets[image].Any(asset => bundle == ANY ? asset.Bundle.StartsWith("sprites/", StringComparison.Ordinal) : asset.Bundle == bundle);

    /// <summary>A card without a model has no image either; that is reported once, as a missing model.</summary>
    private static IEnumerable<(string, string, string)> Cards(ContentSet content)
    {
        DesignTables tables = content.Tables;
        // Holds names, not ids, and serves soldiers and buildings alike.
        HashSet<string> incomplete = [.. BattleUnit.CardsWithoutModel(content).Select(card => card.m_Name)];
        List<int> ids = [];
        foreach (SoldierData soldier in tables.Soldiers.GetValues().Where(soldier => !soldier.m_Hidden && !incomplete.Contains(soldier.m_Name)))
        {
            yield return ("UnitData", ANY, soldier.m_Name + "_Image01");
            yield return ("UnitData", ANY, soldier.m_Name + "_Figure01");
            // A vehicle needs one figure, all others five. With the card image that makes two
            // pictures for a vehicle, six for a common soldier, and seven for a hero, who also has
            // a small one.
            if (soldier.m_Class != SoldierClass.Vehicle)
            {
                yield return ("UnitData", ANY, soldier.m_Name + "_Figure02");
                yield return ("UnitData", ANY, soldier.m_Name + "_Figure03");
                yield return ("UnitData", ANY, soldier.m_Name + "_Figure04");
                yield return ("UnitData", ANY, soldier.m_Name + "_Figure05");
            }

            if (soldier.m_Class == SoldierClass.Hero)
                yield return ("UnitData", ANY, soldier.m_Name + "_Small01");
            tables.GetSpells(soldier, RankupData.MAX_RANK, ids);
            // An id without a spell gives the bare name _Image01, which is not empty and is
            // therefore still looked up.
            foreach (int id in ids)
                yield return ("SpellData", ANY, tables.Spells.Get(id)?.m_Name + "_Image01");
        }

        // Hidden spells are left out here, but the loop above still asks for those that a listed
        // soldier has.
        foreach (SpellData spell in tables.Spells.GetValues().Where(spell => !spell.m_Hidden))
            yield return ("SpellData", ANY, spell.m_Name + "_Image01");
        foreach (BuildingData building in tables.Buildings.GetValues().Where(building => !building.m_Hidden && !incomplete.Contains(building.m_Name)))
        {
            yield return ("BuildingData", ANY, building.m_Name + "_Image01");
            if (building.CanAttack())
                yield return ("BuildingData", ANY, building.m_Name + "_Small01");
        }

        // The list can be handed on because the loops that read it have ended by now.
        foreach (string ability in Abilities(tables, ids))
            yield return ("AbilityData", ANY, ability);
    }

    private static IEnumerable<string> Abilities(DesignTables tables, List<int> ids)
    {
        // Cards without a model stay in, as ability images are composed and do not depend on it.
        IEnumerable<SquadData> cards =
        [
            .. tables.Soldiers.GetValues().Where(card => !card.m_Hidden), .. tables.Buildings.GetValues().Where(card => !card.m_Hidden),
        ];
        foreach (SquadData card in cards)
        {
            // Goes through the ranks one by one, starting with no rank, as the abilities are
            // looked up for each. Most repeats this brings are harmless, since Check merges them.
            for (int rank = RankupData.NO_RANK; rank <= RankupData.MAX_RANK; rank++)
            {
                tables.GetAbilities(card, rank, ids);
                // An unknown id becomes an empty name, which Check skips.
                foreach (int id in ids)
                    yield return tables.Abilities.Get(id)?.m_Name ?? "";
            }
        }
    }

    /// <summary>
    /// A cargo row asks for two images, and an empty override for Skarn is dropped later.
    /// Achievements, missions and tips share one sheet name, so an image used by several of them is
    /// reported once.
    /// </summary>
    private static IEnumerable<(string, string, string)> Named(DesignTables tables) =>
    [
        .. tables.Items.GetValues().Where(row => !row.Hidden).Select(row => ("ItemData", "sprites/items", row.GetImageKey())),
        .. tables.Store.GetValues().Select(row => ("StoreData", Game.SpriteLoader.STILL_LIFES, row.m_ItemImageSprite)),
        .. Game.SpriteLoader.GetPieceImages(tables).Select(image => (PIECES, Game.SpriteLoader.STILL_LIFES, image)),
        .. tables.BuyoutGachas.GetValues().Select(row => ("BuyoutGachaData", ANY, row.PresentationImage)),
        .. tables.Cargo.GetValues().SelectMany(row => new[] { ("CargoData", ANY, row.ImageAssetName), ("CargoData", ANY, row.SkarnImageOverride) }),
        .. new IEnumerable<AchievableData>[] { tables.Achievements.GetValues(), tables.Missions.GetValues(), tables.Tips.GetValues() }.SelectMany(rows => rows)
            .SelectMany(row => new[] { row.ItemImageSprite, row.CompleteItemImageSprite })
            .Select(image => ("achievables", "sprites/achievements", image)),
    ];

    /// <summary>
    /// All of these go by one sheet name; the bundle in the message tells the kinds of image apart.
    /// </summary>
    private static IEnumerable<(string, string, string)> Events(DesignTables tables) =>
    [
        .. tables.Events.GetValues().SelectMany(row => new[] { row.MainImageBrask, row.MainImageSkarn })
            .Concat(tables.ProgressionComponents.GetValues().Select(row => row.MainImage))
            .Select(image => ("EventData", "sprites/event_main_image", image)),
        .. tables.EventCurrencies.GetValues().Select(row => ("EventData", "sprites/event_currency", row.CurrencySprite)),
        .. tables.ProgressionComponents.GetValues().Select(row => ("EventData", "sprites/event_points_image", row.PointsImage)),
    ];

    /// <summary>
    /// Numbers have at least two digits, so rank 3 of Brask is Rank_Brask03. Names built from enums
    /// follow their members: a new rarity or attribute asks for its picture as soon as it is
    /// declared.
    /// </summary>
    private static IEnumerable<(string, string, string)> Fixed(DesignTables tables) =>
    [
        .. from side in new[] { Faction.Brask, Faction.Skarn }
           from rank in Enumerable.Range(RankupData.MIN_RANK, RankupData.MAX_RANK)
           select ("ranks", "sprites/icons/ranktiers", $"Rank_{side}{rank:00}"),
        .. from side in new[] { "", "Skarn_" }
           from rank in tables.PvpRanks.GetValues()
           select ("PvPRanks", "sprites/icons/pvptiers", $"{side}Icon_{rank.m_PvPTier:00}"),
        .. Enumerable.Range(0, Game.SpriteLoader.BANNER_COUNT).Select(banner => ("banners", "sprites/icons/banners", $"Icon_Alliance_{banner:00}")),
        .. Enum.GetValues<Game.AttributeType>().Where(one => one != Game.AttributeType.Last)
            .Select(attribute => (ATTRIBUTES, Images.ComposedImages.ATTRIBUTES, $"Icon_{attribute}")),
        .. Enum.GetValues<Rarity>().Select(rarity => ("rarities", ANY, $"Random_Item_{rarity}")),
        .. Enum.GetValues<Rarity>().Where(one => one != Rarity.NumTypes).Select(rarity => ("rarities", ANY, $"Random_Hero_{rarity}")),
        .. s_Fallbacks.Select(image => ("fallbacks", ANY, image)),
    ];
}
