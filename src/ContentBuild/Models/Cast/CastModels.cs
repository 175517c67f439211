using Ironvale.Game;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>
/// All unit models. <c>…_Model01</c> is the version for battles, with simpler ones for distant views, <c>…_Inv01</c> that for showrooms
/// and portraits.
/// </summary>
internal sealed class CastModels : IModelSource
{
    /// <summary>Of what one sees from nearby.</summary>
    public const float CLOSE_DETAIL = 2;

    private const float SQUAD_DETAIL = .8f, HERO_DETAIL = .96f, LARGE_DETAIL = .7f;

    /// <summary>For the views of a battle, from near to far, and for shadows.</summary>
    private static readonly float[] s_Levels = [57, 43, 28, 20];

    /// <summary>The same for people, whose broad shapes need fewer faces.</summary>
    private static readonly float[] s_PeopleLevels = [46, 35.5f, 22, 15.5f];

    /// <summary>The same for heroes. Simpler versions would cost them their looks, and a battle has only one or two.</summary>
    private static readonly float[] s_HeroLevels = [30, 20, 13];

    /// <summary>What is brighter than this loses most of the excess, or sunlit white would have no facets, and pale faces no features on sand.</summary>
    private const float BRIGHTEST = .58f, EXCESS = .45f;

    /// <summary>The length of the brightest colour on pages: brighter cloth would have no shape in the light there.</summary>
    private const float WHITEST = 1.44f;

    /// <summary>What people wear that is darker than this loses half of the difference, or they would merge with each other and with ruins.</summary>
    private const float DARKEST = .32f;

    /// <summary>The same for the clothes of heroes, which have seams and folds, and for their heads, where eyes, brows and hair stay dark.</summary>
    private const float DARKEST_ON_HEROES = .2f, DARKEST_ON_FACES = .02f;

    /// <summary>The brightness of people at their boots and above their heads: seen from above, they rise from the ground by it.</summary>
    private const float FOOT_LIGHT = .9f, HEAD_LIGHT = 1;

    /// <summary>The factor of the distance of people's colours from grey, much of which the sun takes.</summary>
    private const float VIVID = 1.2f;

    /// <summary>
    /// The share of their brightness that vehicles keep, and that of their drivers' heads. They are lit like people, and so much light would turn
    /// their broad, smooth paint white and cyan.
    /// </summary>
    private const float DEEP_PAINT = .65f, DRIVERS = .86f;

    /// <summary>Takes the sun's yellow from people. It would turn every skin orange, which portraits don't show.</summary>
    private static readonly Vector3 s_Balance = new(.95f, .99f, 1.12f);

    /// <summary>Keeps teal clothes from becoming cyan in the light of the sky.</summary>
    private static readonly Vector3 s_Teal = new(1, .90f, .78f);

    /// <summary>Models that don't fight, or belong to a building, keep the colours of the base around them.</summary>
    private static readonly string[] s_Vehicles = ["Veh_", "Sea_", "Air_", "Pet_", "Decoy_"];

    public IEnumerable<ModelRecipe> Models =>
    [
        .. Ironvale.Select(static recipe => ForBattle(recipe, Faction.Brask)),
        .. Skarn.Select(static recipe => ForBattle(recipe, Faction.Skarn) with { IsSkarn = true }),
    ];

    /// <summary>Dims what is white in battles, such as paper and hair, lightens what is dark, and marks and deepens the paint of vehicles.</summary>
    private static ModelRecipe ForBattle(ModelRecipe recipe, Faction side)
    {
        if (recipe.Detail >= 1)
            return recipe;
        bool isLarge = recipe.Detail == LARGE_DETAIL, isHero = recipe.Detail == HERO_DETAIL;
        bool isVehicle = s_Vehicles.Any(kind => recipe.Name.StartsWith(kind, StringComparison.Ordinal));
        return recipe with
        {
            Build = m =>
            {
                using (m.Rounded())
                {
                    recipe.Build(m);
                    Foreshortening.Counter(m, isHero);
                }

                if (isVehicle)
                {
                    SideColours.Mark(m, side);
                    m.PaintFrom(0, static corner => corner.Colour * (corner.Glow > 0 ? 1 : Figure.IsHead(corner.Livery) ? DRIVERS : DEEP_PAINT));
                }

                if (isVehicle || isLarge && side == Faction.Brask)
                    return;
                float height = isLarge ? 0 : m.PaintHeight;
                for (int i = 0; i < m.Corners.Count; i++)
                {
                    float darkest = isLarge ? 0 : isHero ? GetDarkestOnHero(m.Corners[i]) : DARKEST;
                    m.Corners[i] = m.Corners[i] with { Colour = Moderate(m.Corners[i], darkest) * GetRise(m.Corners[i], height) };
                }
            },
        };
    }

    /// <param name="height">Of the figure; 0 for what isn't lit from above.</param>
    private static float GetRise(Corner corner, float height) =>
        corner.Glow > 0 || height == 0 ? 1 : float.Lerp(FOOT_LIGHT, HEAD_LIGHT, Math.Clamp(corner.Position.Y / height, 0, 1));

    private static float GetDarkestOnHero(Corner corner) => Figure.IsHead(corner.Livery) ? DARKEST_ON_FACES : DARKEST_ON_HEROES;

    private static Vector3 Moderate(Corner corner, float darkest)
    {
        float light = Vector3.Dot(corner.Colour, new Vector3(.30f, .59f, .11f)) * ViewerPose.BRIGHTNESS;
        if (corner.Glow > 0 || light == 0)
            return corner.Colour;
        float wanted = light > BRIGHTEST ? BRIGHTEST + (light - BRIGHTEST) * EXCESS : MathF.Max(light, (light + darkest) / 2);
        Vector3 colour = corner.Colour * wanted / light;
        if (darkest == 0)
            return colour;
        Vector3 balanced = Vector3.Max(Vector3.Lerp(new Vector3(wanted / ViewerPose.BRIGHTNESS), colour, VIVID), Vector3.Zero) * s_Balance;
        return SideColours.IsTeal(corner.Colour) ? balanced * s_Teal : balanced;
    }

    private static IEnumerable<ModelRecipe> Ironvale =>
    [
        .. Squad("Troop_Deckhand", IronvaleSquads.Deckhand),
        .. Squad("Troop_Patcher", IronvaleSquads.Patcher),
        .. Squad("Troop_Bosun", IronvaleSquads.Bosun),
        .. Squad("Troop_Lobber", IronvaleSquads.Lobber),
        .. Squad("Troop_Lineman", IronvaleSquads.Lineman),
        .. Squad("Troop_Surveyor", IronvaleSquads.Surveyor),
        .. Squad("Troop_Diver", IronvaleSquads.Diver),
        .. Squad("Troop_Signaller", IronvaleSquads.Signaller),
        .. Large("Veh_Trundle", IronvaleVehicles.Trundle),
        .. Large("Veh_Runabout", IronvaleVehicles.Runabout),
        .. Large("Veh_Hauler", IronvaleVehicles.Hauler),
        .. Large("Sea_Tug", Boats.Tug),
        .. Large("Sea_Kettle", Boats.Kettle),
        .. Large("Air_Postcopter", Flyers.PostCopter),
        .. Hero("Hero_Grannik", 1.35f, Gear.WheelEmblem, IronvaleHeroes.Grannik),
        .. Hero("Hero_Ottoline", 1.2f, Gear.WheelEmblem, IronvaleHeroes.Ottoline),
        .. Hero("Hero_Wenna", 1.2f, Gear.WheelEmblem, IronvaleHeroes.Wenna, m =>
        {
            IronvaleHeroes.Wenna(m);
            using (m.At(.62f, 0, .30f, 22))
                Extras.Dumpling(m);
        }),
        .. Hero("Hero_Plumb", 1.2f, Gear.WheelEmblem, IronvaleHeroes.Plumb),

        .. Large("Pet_Dumpling", m =>
        {
            Extras.Dumpling(m);
            m.Locator(Bones.MUZZLE, new Vector3(0, .28f, .6f));
        }),
        .. Large("Training_Dummy", Extras.TrainingDummy),
        .. Large("HQGun_Brask", Extras.WinchHouseGun),
        .. Large("Air_Gull", Flyers.TrainedGull),
        Light("Civ_Cook", Civilians.Cook, SQUAD_DETAIL),
        Light("Civ_Porter", Civilians.Porter, SQUAD_DETAIL),
        Light("Civ_Sweeper", Civilians.Sweeper, SQUAD_DETAIL),
        Light("Bird_Gull", Flyers.Gull),
        Light("CreditBoat_Brask", Boats.BraskCreditBoat),
        new("LifeRing_Model01", Gear.LifeRing) { Levels = s_Levels },
        new("Flag_Hero", Gear.PlantedPennant),
        new("LandingBarge_Brask_Model01", static m => Boats.LandingBarge(m, skarn: false)),
        new("LandingBarge_Skarn_Model01", static m => Boats.LandingBarge(m, skarn: true)),
        Light("Spell_Vireth", Planes.MailPlane),
        Spell("Sp_Gen_Flare", IronvaleSpells.Flare),
        Spell("Sp_B_AllHands", IronvaleSpells.AllHands),
        Spell("Sp_B_Soup", IronvaleSpells.Soup),
        Spell("Sp_B_Crate", IronvaleSpells.FallingCrate),
        Spell("Sp_B_Beacon", IronvaleSpells.Beacon),
        Spell("Sp_B_Wind", IronvaleSpells.Wind),
        Spell("Sp_B_Mail", IronvaleSpells.AirMail),
        Spell("Sp_B_Shanty", IronvaleSpells.Shanty),
        Spell("Sp_B_Fog", IronvaleSpells.Fog),
        Spell("Sp_B_Hands", IronvaleSpells.Volunteers),
    ];

    private static IEnumerable<ModelRecipe> Skarn =>
    [
        .. Squad("Troop_SkarnTrooper", SkarnSquads.Clerk),
        .. Squad("Troop_Warrantor", SkarnSquads.Warrantor),
        .. Squad("Troop_Sealer", SkarnSquads.Sealer),
        .. Squad("Troop_Opener", SkarnSquads.LetterOpener),
        .. Squad("Troop_Stapler", SkarnSquads.Stapler),
        .. Squad("Troop_Temp", SkarnSquads.Temp),
        .. Squad("Troop_Footing", SkarnSquads.FoundationCrew),
        .. Squad("Troop_Auditor", SkarnSquads.Auditor),
        .. Large("Veh_Repossessor", SkarnVehicles.Repossessor),
        .. Large("Veh_Lumen", SkarnVehicles.Lumen),
        .. Large("Veh_Handshake", GoldenHandshake.Build),
        .. Large("Sea_Lien", Boats.Lien),
        .. Large("Air_Gavel", Flyers.Gavel),
        .. Hero("Hero_Vessaline", 1.3f, Gear.ChevronEmblem, SkarnHeroes.Vessaline),
        .. Hero("Hero_Adjuster", 1.25f, Gear.ChevronEmblem, SkarnHeroes.Adjuster),
        .. Hero("Hero_Interlude", 1.25f, Gear.ChevronEmblem, SkarnHeroes.Interlude),
        .. Hero("Hero_Bailiff", 1.35f, Gear.ChevronEmblem, SkarnHeroes.Bailiff),

        .. Large("Decoy_Manager", Extras.CardboardManager),
        .. Large("HQGun_Skarn", Extras.HeadOfficeGun),
        .. Large("Air_Tally", Flyers.Tally),
        Light("Civ_Clerk", Civilians.OfficeClerk, SQUAD_DETAIL),
        Light("Civ_Steward", Civilians.Steward, SQUAD_DETAIL),
        Light("Bird_Cormorant", Flyers.Cormorant),
        Light("CreditBoat_Skarn", Boats.SkarnCreditBoat),
        Light("Spell_Intercepter", Planes.FormPlane),
        Spell("Sp_S_Circular", SkarnSpells.Circular),
        Spell("Sp_S_Penalty", SkarnSpells.Penalty),
        Spell("Sp_S_Reprimand", SkarnSpells.Reprimand),
        Spell("Sp_S_Levy", SkarnSpells.Levy),
        Spell("Sp_S_Review", SkarnSpells.Review),
        Spell("Sp_S_Cut", SkarnSpells.PowerCut),
        Spell("Sp_S_Invoices", SkarnSpells.Invoices),
        Spell("Sp_S_Lights", SkarnSpells.Lights),
        Spell("Sp_S_Interns", SkarnSpells.Interns),
    ];

    private static ModelRecipe[] Squad(string card, Action<MeshBuilder> build) => Both(card, SQUAD_DETAIL, m =>
    {
        m.PaintHeight = 1.2f;
        build(m);
    });

    private static ModelRecipe[] Large(string card, Action<MeshBuilder> build) => Both(card, LARGE_DETAIL, build);

    /// <param name="portrait">Adds companions to the portrait.</param>
    private static ModelRecipe[] Hero(
        string card, float size, Action<MeshBuilder> emblem, Action<MeshBuilder> build, Action<MeshBuilder>? portrait = null) =>
        [Light(card, Sized(size, m => Lead(m, emblem, build)), HERO_DETAIL), Fine(card, Sized(size, portrait ?? build), "ConvoRHS")];

    /// <summary>Only the leader carries a pennant into battle.</summary>
    private static void Lead(MeshBuilder m, Action<MeshBuilder> emblem, Action<MeshBuilder> build)
    {
        build(m);
        using (m.On(Bones.BODY))
            Gear.Pennant(m, emblem);
    }

    private static Action<MeshBuilder> Sized(float size, Action<MeshBuilder> build) => m =>
    {
        m.PaintHeight = 1.2f * size;
        using (m.At(Size(size)))
            build(m);
    };

    private static ModelRecipe[] Both(string card, float detail, Action<MeshBuilder> build) =>
        [Light(card, build, detail), Fine(card, build)];

    /// <summary>The detailed version, for showrooms, the store and dialogue scenes.</summary>
    private static ModelRecipe Fine(string card, Action<MeshBuilder> build, params string[] parts) =>
        new($"{card}_Inv01", m => Round(m, build)) { Detail = CLOSE_DETAIL, Animator = card, Aliases = [$"{card}_Store01", .. parts.Select(part => $"{card}_{part}")] };

    /// <summary>People without cards as one sees them from nearby.</summary>
    public static Action<MeshBuilder> Closely(Action<MeshBuilder> build) => m =>
    {
        m.PaintHeight = 1.2f;
        Round(m, build);
    };

    /// <summary>Without facets, and with marks for what it is made of: for what one sees from nearby.</summary>
    private static void Round(MeshBuilder m, Action<MeshBuilder> build)
    {
        using (m.Rounded())
            build(m);
        m.PaintFrom(0, static corner => corner.Glow > 0 ? corner.Colour : corner.Colour * MathF.Min(1, WHITEST / corner.Colour.Length()));
        Fabrics.Mark(m);
    }

    private static ModelRecipe Light(string name, Action<MeshBuilder> build, float detail = LARGE_DETAIL) =>
        new($"{name}_Model01", build) { Detail = detail, Animator = name, Levels = GetLevels(detail) };

    private static float[] GetLevels(float detail) => detail switch
    {
        HERO_DETAIL => s_HeroLevels,
        SQUAD_DETAIL => s_PeopleLevels,
        _ => s_Levels,
    };

    private static ModelRecipe Spell(string spell, Action<MeshBuilder> build) => new($"{spell}_Inv", m => Round(m, build)) { Detail = CLOSE_DETAIL };
}
