namespace Ironvale.Game.Island;

/// <summary>
/// Decides what grows where. Each position has its own random sequence, so a new building only removes the plants in its way.
/// </summary>
internal sealed class PlantScatter(IslandShape shape, Soil soil, int seed)
{
    private const int TRIES = 9000;

    /// <summary>The most random numbers that one position may use; beyond that, sequences would overlap.</summary>
    private const int NUMBERS = 16;

    /// <summary>Groves reach this far into the walkable ground, which units keep clear of by their own radius.</summary>
    private const float VERGE = .5f;

    /// <summary>Metres that trees and bushes keep from buildings, so that no leaves reach through a wall.</summary>
    private const float SPREAD = 2.2f;

    /// <summary>The bank to the sea begins here, in metres from the water line; no unit walks on it.</summary>
    private const float BANK = -2;
    private const float WEST = -18, SOUTH = -34, WIDTH = 50, DEPTH = 70;

    /// <summary>How many beach finds an island has, each of another group of so many kinds.</summary>
    private const int FINDS = 4, BUILDS = 3;

    public List<Plant> Grow(GroundPlan ground)
    {
        var grown = new Plant?[TRIES];
        Parallel.For(0, TRIES, Workers.Options, i =>
        {
            var random = new Rng((seed * TRIES + i) * NUMBERS);
            float x = WEST + random.Float(0, 1) * WIDTH, z = SOUTH + random.Float(0, 1) * DEPTH;
            if (ground.Clearings.All(c => Vector2.Distance(c.Place, new Vector2(x, z)) >= c.Radius) && !soil.Pool.Covers(x, z)
                && Choose(x, z, random.Float(0, 1), ground) is { } choice)
                grown[i] = Place(choice.Kind, x, z, choice.Size + choice.More * random.Float(0, 1), random);
        });
        List<Plant> plants = [.. SpaceOut(grown.OfType<Plant>())];
        plants.AddRange(soil.Floors.SelectMany(floor => floor.GetHeaps(ground)).Select((place, i) => PlaceExtra(PlantKind.Curio, place, i)));
        plants.AddRange(FillSand(plants, ground));
        return plants;
    }

    /// <summary>
    /// Leaves no wide field of bare sand: as long as there is a place with nothing to look at around it, the emptiest one gets something low.
    /// At home, squads rest among grass only.
    /// </summary>
    private IEnumerable<Plant> FillSand(List<Plant> grown, GroundPlan ground)
    {
        const int PLACES = 1500;
        const float OPEN = 2.8f, BETWEEN_CURIOS = 15;
        Vector2[] sights = [.. grown.Where(static plant => IsSight(plant.Kind)).Select(static plant => plant.Spot.Place)];
        var open = new List<(Vector2 Place, float Distance)>();
        for (int i = 0; i < PLACES; i++)
        {
            var place = new Vector2(WEST + ModelMaths.Chance(i, 810) * WIDTH, SOUTH + ModelMaths.Chance(i, 820) * DEPTH);
            float distance = sights.Length == 0 ? float.MaxValue : sights.Min(sight => Vector2.Distance(sight, place));
            if (distance > OPEN && IsOpenSand(place.X, place.Y, ground))
                open.Add((place, distance));
        }

        List<Vector2> curios = [];
        for (int i = 0; open.Count > 0; i++)
        {
            Vector2 emptiest = open.MaxBy(static place => place.Distance).Place;
            bool isCurio = ground.IsBattlefield && curios.TrueForAll(curio => Vector2.Distance(curio, emptiest) > BETWEEN_CURIOS);
            if (isCurio)
                curios.Add(emptiest);
            yield return PlaceExtra(isCurio ? PlantKind.Curio : PlantKind.Marram, emptiest, i);
            open = open.ConvertAll(place => place with { Distance = MathF.Min(place.Distance, Vector2.Distance(place.Place, emptiest)) });
            open.RemoveAll(static place => place.Distance <= OPEN);
        }
    }

    private static bool IsSight(PlantKind kind) => kind is not (PlantKind.Tuft or PlantKind.Flower or PlantKind.Stone or PlantKind.Lamp);

    /// <summary>Whether dry sand surrounds a position, and nothing that people have built.</summary>
    private bool IsOpenSand(float x, float z, GroundPlan ground)
    {
        const float DRY = -2.2f, INSIDE = .6f, BUILT = 1.6f;
        return shape.Coast(x, z) < DRY && GroundPainter.IsSand(shape, x, z, INSIDE)
            && ground.Clearings.All(clearing => Vector2.Distance(clearing.Place, new Vector2(x, z)) > clearing.Radius)
            && ground.Plots.All(plot => plot.Distance(x, z, .3f) > BUILT) && ground.Roads.All(road => road.Distance(x, z) > BUILT)
            && !soil.Pool.Covers(x, z) && !soil.Floors.Any(floor => floor.Seals(x, z, ground));
    }

    private Plant PlaceExtra(PlantKind kind, Vector2 place, int number)
    {
        float vary = kind == PlantKind.Marram ? .7f : .3f;
        return Place(kind, place.X, place.Y, 1 + vary * (ModelMaths.Chance(number, 830) - .5f), new Rng(seed * TRIES - number - 1));
    }

    /// <summary>Leaves out props that would be too close to another one, above all of their kind.</summary>
    private static IEnumerable<Plant> SpaceOut(IEnumerable<Plant> plants)
    {
        var placed = new List<Plant>();
        foreach (Plant plant in plants)
        {
            if (SpaceAround(plant.Kind) > 0)
            {
                if (placed.Exists(other => Vector3.Distance(other.Place, plant.Place) < SpaceBetween(other.Kind, plant.Kind)))
                    continue;
                placed.Add(plant);
            }

            yield return plant;
        }
    }

    private static float SpaceBetween(PlantKind one, PlantKind other)
    {
        const float ROOM = 2, ROOM_OF_FINDS = 7;
        return one == other ? SpaceAround(one) : IsFind(one) && IsFind(other) ? ROOM_OF_FINDS : ROOM;
    }

    private static float SpaceAround(PlantKind kind) => kind switch
    {
        PlantKind.Lamp => 4.5f,
        PlantKind.Driftwood => 9,
        PlantKind.Boat or PlantKind.Dinghy => 24,
        _ => IsFind(kind) ? float.MaxValue : 0,
    };

    private static bool IsFind(PlantKind kind) => kind >= PlantKind.Castle;

    /// <summary>Returns one of the island's own beach finds. Of each, only the first is left by <see cref="SpaceOut"/>.</summary>
    private PlantKind FindOnBeach(float dice)
    {
        const float GRAIN = 977;
        int group = (int)(Maths.Fraction(dice * GRAIN) * FINDS);
        return PlantKind.Castle + group * BUILDS + (int)(ModelMaths.Chance(seed, group + 71) * BUILDS);
    }

    private Plant Place(PlantKind kind, float x, float z, float size, Rng random)
    {
        float lift = kind is PlantKind.Stone or PlantKind.Rock && shape.Coast(x, z) > -1.6f ? -.1f : 0;
        var place = new Vector3(x, kind == PlantKind.Boat ? IslandShape.WATER : shape.Height(x, z) + lift, z);
        float width = size * (.9f + .2f * random.Float(0, 1)), turn = random.Float(0, 1) * MathF.Tau;
        Matrix4x4 matrix = Matrix4x4.CreateScale(width, size, size)
            * Matrix4x4.CreateRotationY(kind is PlantKind.Boat or PlantKind.Dinghy ? AlongShore(x, z) + turn * .1f : turn)
            * Matrix4x4.CreateTranslation(place);
        return new Plant(kind, place, matrix);
    }

    /// <summary>The direction in which the water line runs.</summary>
    private float AlongShore(float x, float z)
    {
        const float STEP = .5f;
        return MathF.Atan2(shape.Coast(x, z - STEP) - shape.Coast(x, z + STEP), shape.Coast(x + STEP, z) - shape.Coast(x - STEP, z));
    }

    private (PlantKind Kind, float Size, float More)? Choose(float x, float z, float dice, GroundPlan ground)
    {
        float coast = shape.Coast(x, z);
        if (coast > 1.2f)
            return null;
        float building = 99, road = 99, trap = 99;
        foreach (Plot plot in ground.Plots)
        {
            float distance = plot.Distance(x, z, .3f);
            building = MathF.Min(building, distance);
            trap = plot.IsSmall ? MathF.Min(trap, distance) : trap;
        }

        foreach (Road way in ground.Roads)
            road = MathF.Min(road, way.Distance(x, z));
        if (Forecourt.Depth(ground, x, z) > -.2f)
            return null;
        bool isGrove = Dunes.Growth(x, z) > .50f;
        if (coast > .6f && dice > .985f && building > 3 && shape.LandingDistance(x, z) > 5)
            return (PlantKind.Boat, 1.25f, .2f);
        if (coast > BANK)
            return building > 1.2f ? ChooseOnBeach(dice, isGrove, Dunes.IsGreen(x, z), hasRoomForPalm: building > 3 && coast < -.9f && IsBackdrop(x, z), coast < -1) : null;
        bool isSandy = coast > -3.3f;
        if (trap > 1.5f && ChooseProp(dice, ground.IsBattlefield, building, road, isSandy || shape.LandingDistance(x, z) < .5f) is { } prop)
            return prop;
        if (building <= 1 || road <= .55f || soil.Floors.Any(floor => floor.Seals(x, z, ground)))
            return null;
        if (shape.WildDepth(x, z) > -VERGE)
            return building > SPREAD ? ChooseOutside(dice, isGrove, isSandy, coast) : isSandy ? null : ChooseUnderfoot(dice, IsTussock(x, z));
        if (isSandy || shape.LandingDistance(x, z) < .5f)
            return ChooseOnDunes(
                dice, isGrove || (!ground.IsBattlefield && Meadows.Depth(x, z) > 0), Dunes.IsGreen(x, z), hasRoomForPalm: !ground.IsBattlefield && building > 3 && road > 1.1f);
        if (ground.IsBattlefield)
            return isGrove && dice < .03f && building > SPREAD ? (PlantKind.Bush, .55f, .35f) : ChooseUnderfoot(dice, IsTussock(x, z));
        if (building > SPREAD && dice is > .1f and < .7f && Meadows.Depth(x, z) > .01f)
            return (PlantKind.Flower, 1.5f, .8f);
        return ChooseInside(dice, isGrove, IsTussock(x, z), hasRoomForBush: building > SPREAD, hasRoomForTree: building > SPREAD && road > 1.1f);
    }

    /// <summary>Whether a place lies in one of the small patches where low plants stand together.</summary>
    private static bool IsTussock(float x, float z) => Noise.Clouds(x * .42f + 21, -z * .42f, 2) > .6f;

    /// <summary>Whether a tall plant would hide no ground that units walk on, as seen by the camera.</summary>
    private bool IsBackdrop(float x, float z)
    {
        const float SHADE = 2.6f;
        (float east, float north) = (.57f, .82f);
        return shape.LandingDistance(x, z) > 1.5f && shape.KindAt(x + east * SHADE, z + north * SHADE) is not (TerrainKind.Field or TerrainKind.Landing);
    }

    /// <summary>Rocks and grass in groups, with clear sand between them, on which the sea has left a few things.</summary>
    private (PlantKind, float, float)? ChooseOnBeach(float dice, bool isClump, bool isGreen, bool hasRoomForPalm, bool isDry) => dice switch
    {
        < .07f when isClump => (PlantKind.Stone, .3f, .5f),
        < .12f when isClump => (PlantKind.Rock, .4f, .75f),
        < .012f => (PlantKind.Rock, .3f, .4f),
        > .17f and < .23f when hasRoomForPalm => (PlantKind.Palm, .75f, .35f),
        < .8f when isDry && isGreen => (PlantKind.Tuft, 1.3f, 1.1f),
        > .992f when isDry && !isClump => (PlantKind.Dinghy, 1.05f, .15f),
        > .962f when isDry && !isClump => (PlantKind.Driftwood, .6f, .7f),
        > .95f when isDry && !isClump => (PlantKind.Supplies, .6f, .3f),
        > .89f when isDry && !isClump => (FindOnBeach(dice), 1, .15f),
        _ => null,
    };

    /// <summary>Flat sand, on which squads land: green patches, driftwood and beach finds, and palms as long as nobody fights there.</summary>
    private (PlantKind, float, float)? ChooseOnDunes(float dice, bool isClump, bool isGreen, bool hasRoomForPalm) => dice switch
    {
        < .05f when isClump && hasRoomForPalm => (PlantKind.Palm, .75f, .4f),
        < .12f when isClump && hasRoomForPalm => (PlantKind.Bush, .6f, .6f),
        < .08f when isGreen => (PlantKind.Stone, .25f, .45f),
        < .9f when isGreen => (PlantKind.Tuft, 1.3f, 1.1f),
        > .985f when !isClump => (PlantKind.Driftwood, .7f, .4f),
        > .97f when !isClump => (FindOnBeach(dice), 1.05f, .15f),
        _ => null,
    };

    /// <summary>
    /// Supplies so close to a building that nobody walks there, and lamps along the paths, which don't show on sand. Bases have few. In battles, supplies
    /// would look like what is left of a building.
    /// </summary>
    private static (PlantKind, float, float)? ChooseProp(float dice, bool isBattlefield, float building, float road, bool isSand) => (building, road) switch
    {
        ( > .22f and < .5f, > .3f) when dice < .03f && !isBattlefield => (PlantKind.Supplies, .8f, .3f),
        ( > 1.4f, > .12f and < .45f) when dice < (isBattlefield ? .2f : .1f) && !isSand => (PlantKind.Lamp, .95f, .1f),
        _ => null,
    };

    /// <summary>Dense groves outside the building area.</summary>
    private static (PlantKind, float, float)? ChooseOutside(float dice, bool isGrove, bool isSandy, float coast) => dice switch
    {
        < .11f when isGrove => (PlantKind.Tree, .8f, .55f),
        < .20f when isGrove => (PlantKind.TallTree, .8f, .55f),
        < .10f when coast > -4.2f => (PlantKind.Palm, .8f, .4f),
        < .24f => (PlantKind.Bush, .6f, .7f),
        < .27f => (PlantKind.Stone, .6f, .7f),
        _ when isSandy => null,
        < .5f => (PlantKind.Tuft, 1, .7f),
        < .6f => (PlantKind.Flower, 1, .7f),
        _ => null,
    };

    /// <summary>Only a few low plants between the buildings, so that they hide nothing.</summary>
    private static (PlantKind, float, float)? ChooseInside(float dice, bool isGrove, bool isTussock, bool hasRoomForBush, bool hasRoomForTree)
    {
        if (hasRoomForTree && dice < (isGrove ? .09f : .012f))
            return (dice * 16 % 2 < 1 ? PlantKind.Tree : PlantKind.TallTree, .6f, .3f);
        return hasRoomForBush && dice < .03f ? (PlantKind.Bush, .5f, .3f) : ChooseUnderfoot(dice, isTussock);
    }

    /// <summary>Only what units can walk over, in clumps with free ground between them.</summary>
    private static (PlantKind, float, float)? ChooseUnderfoot(float dice, bool isClump) => dice switch
    {
        < .04f when isClump => (PlantKind.Stone, .2f, .35f),
        < .62f when isClump => (PlantKind.Tuft, 1.1f, .9f),
        < .85f when isClump => (PlantKind.Flower, 1.1f, .6f),
        < .06f => (PlantKind.Tuft, .9f, .6f),
        _ => null,
    };
}
