namespace Ironvale.Game.Island;

/// <summary>Paints one floor of an island into the ground texture.</summary>
internal sealed class Floor
{
    private const float JOINT = .05f, SHADE = .09f;

    /// <summary>Metres between old slabs, and by how much their edges are chipped.</summary>
    private const float GAP = .11f, CHIPPED = .09f;

    /// <summary>By what part of a stone each row is shifted.</summary>
    private const float STAGGER = .41f;

    /// <summary>Rows of planks in a section of a deck, and the width of the beam around it.</summary>
    private const int SECTION = 5;
    private const float BEAM = .17f;

    private static readonly Vector3 s_Salt = Soil.Read("E4E0D2"), s_Gap = Soil.Read("2E2826");

    /// <summary>Up the screen.</summary>
    private static readonly Vector2 s_Up = Vector2.Normalize(new Vector2(-.18f, .98f));

    /// <summary>Multiplies the colour of stones from another quarry.</summary>
    private static readonly Vector3 s_Warm = new(1.1f, .98f, .86f);

    /// <summary>How far stones have slid where a floor is cracked, in metres.</summary>
    private static readonly Vector2 s_Slip = new(.3f, -.2f);

    private readonly FloorData m_Data;
    private readonly FloorPattern m_Pattern;
    private readonly float m_Stagger;

    /// <summary>Planks lie in whole sections, whose edges are straight.</summary>
    private readonly bool m_IsDeck;

    /// <summary>Old slabs of which some are missing, with grass between them.</summary>
    private readonly bool m_IsLoose;
    private readonly Vector3 m_Color, m_Trim;
    private readonly Vector2 m_Min, m_Max, m_Size;

    private readonly Puddles? m_Puddles;
    private readonly Track? m_Track;
    private readonly Emblem? m_Emblem;

    /// <summary>Which stones are still there, by column and row.</summary>
    private readonly bool[,] m_Laid;

    public Floor(FloorData data, IslandShape shape)
    {
        m_Data = data;
        m_Pattern = Enum.Parse<FloorPattern>(data.Pattern);
        (m_Color, m_Trim) = (Soil.Read(data.Color), Soil.Read(data.Trim));
        (m_Min, m_Max, m_Size) = (new Vector2(data.Area[0], data.Area[1]), new Vector2(data.Area[2], data.Area[3]), new Vector2(data.Size));
        m_Puddles = m_Pattern == FloorPattern.Pools ? new Puddles(data, shape) : null;
        m_Track = m_Pattern == FloorPattern.Rails ? new Track(m_Min, m_Max, m_Color, m_Trim, shape) : null;
        if (m_Track != null)
            (m_Min, m_Max) = (m_Min - new Vector2(Track.MARGIN), m_Max + new Vector2(Track.MARGIN));
        m_Emblem = m_Pattern is FloorPattern.Emblem or FloorPattern.Drawing ? new Emblem(data) : null;
        m_IsDeck = m_Pattern == FloorPattern.Courses && m_Size.X > 3 * m_Size.Y && m_Data.Cover < 1;
        m_IsLoose = m_Pattern == FloorPattern.Courses && !m_IsDeck && m_Data.Cover < 1;
        m_Stagger = m_Pattern == FloorPattern.Pans || m_IsDeck ? 0 : STAGGER;
        m_Laid = m_Pattern is FloorPattern.Courses or FloorPattern.Pans ? LayStones(shape) : new bool[0, 0];
    }

    /// <summary>Whether it is painted over the sand of the shore as well.</summary>
    public bool OnSand => m_Data.OnSand || m_Track != null || m_Pattern == FloorPattern.Drawing;

    /// <summary>Whether it covers trodden earth.</summary>
    public bool IsClean => m_Data.Clean
        || m_Pattern is FloorPattern.Emblem or FloorPattern.Compass or FloorPattern.Rails or FloorPattern.Pans or FloorPattern.Steps;

    /// <summary>Whether buildings replace whole parts of it: their yards would cut pans in pieces, and lamps make way for them.</summary>
    public bool ReservesPlots => m_Pattern is FloorPattern.Pans or FloorPattern.Lamplight;

    /// <summary>Whether a building or its yard touches the pan at a position, or stands where its lamp would.</summary>
    public bool IsReserved(float x, float z, GroundPlan near)
    {
        const float YARD = .9f, HEADQUARTERS = 4.5f;
        if (m_Pattern == FloorPattern.Lamplight)
            return HasLostLamp(x, z, near);
        if (!ReservesPlots || !IsLaid(x, z))
            return false;
        (int column, int row) = StoneAt(x, z);
        Vector2 middle = GetMiddle(column, row);
        return Array.Exists(near.Reserved, plot =>
        {
            Vector2 gap = Vector2.Max(Vector2.Abs(middle - new Vector2(plot.X, plot.Z)) - m_Size / 2, Vector2.Zero);
            return plot.Width > HEADQUARTERS ? gap.Length() < plot.Width : gap.X < plot.Width / 2 + YARD && gap.Y < plot.Depth / 2 + YARD;
        });
    }

    /// <summary>Whether the lamp in the middle of this light is left out, as scenery is where a base needs the ground.</summary>
    private bool HasLostLamp(float x, float z, GroundPlan near)
    {
        const float CLEARING = 1.3f;
        Vector2 lamp = m_Min + new Vector2(MathF.Floor((x - m_Min.X) / m_Size.X) + .5f, MathF.Floor((z - m_Min.Y) / m_Size.Y) + .5f) * m_Size;
        return Array.Exists(near.Reserved, plot =>
            MathF.Abs(lamp.X - plot.X) < plot.Width / 2 + CLEARING && MathF.Abs(lamp.Y - plot.Z) < plot.Depth / 2 + CLEARING);
    }

    /// <summary>Whether the floor leaves no soil for plants at a position.</summary>
    public bool Seals(float x, float z, GroundPlan near)
    {
        const float DRAWING_MARGIN = 1.2f;
        float depth = Depth(x, z);
        return depth > 0 && (m_Pattern is FloorPattern.Rails or FloorPattern.Steps or FloorPattern.Compass
            || (IsLaid(x, z) && !IsReserved(x, z, near))
            || (m_Pattern == FloorPattern.Drawing && m_Emblem!.GetDistance(x, z) < DRAWING_MARGIN)
            || m_Puddles?.Covers(x, z, near) == true);
    }

    /// <param name="inland">Metres from the sand of the shore, where most floors end.</param>
    /// <param name="wear">Noise from 0 to 1 that stains the surface.</param>
    public Vector3 Paint(Vector3 below, float x, float z, float inland, float wear)
    {
        inland = OnSand ? float.MaxValue : inland;
        float depth = MathF.Min(Depth(x, z), inland);
        return depth <= 0 ? below : m_Pattern switch
        {
            FloorPattern.Courses => PaintCourses(below, x, z, inland, wear),
            FloorPattern.Rails => m_Track!.Paint(below, x, z, wear),
            FloorPattern.Patches => PaintPatches(below, x, z, depth, wear),
            FloorPattern.Pools => below,
            FloorPattern.Pans => IsLaid(x, z) ? PaintPans(below, x, z, wear) : below,
            FloorPattern.Rings => PaintRings(below, x, z, wear),
            FloorPattern.Steps => PaintSteps(below, x, z, wear),
            FloorPattern.Compass => PaintCompass(below, new Vector2(x, z) - (m_Min + m_Max) / 2, wear),
            FloorPattern.Emblem => m_Emblem!.Paint(below, x, z, ToJoint((x - m_Min.X) / m_Size.X, (z - m_Min.Y) / m_Size.Y), wear),
            FloorPattern.Drawing => m_Emblem!.Rake(below, x, z, wear),
            _ => PaintLamplight(below, x, z),
        };
    }

    /// <summary>Paints what has happened to the ground after paths were trodden.</summary>
    public Vector3 PaintDamage(Vector3 below, float x, float z, float wear, GroundPlan near) =>
        (Depth(x, z) > 0 ? m_Puddles?.Paint(below, x, z, wear, near) : null) ?? below;

    private float Depth(float x, float z) => MathF.Min(MathF.Min(x - m_Min.X, m_Max.X - x), MathF.Min(z - m_Min.Y, m_Max.Y - z));

    /// <summary>Metres to the nearest line of the grid, from a position in grid squares.</summary>
    private float ToJoint(float u, float v) =>
        MathF.Min((.5f - MathF.Abs(Maths.Fraction(u) - .5f)) * m_Size.X, (.5f - MathF.Abs(Maths.Fraction(v) - .5f)) * m_Size.Y);

    /// <summary>The column and row of the stone at a position.</summary>
    private (int Column, int Row) StoneAt(float x, float z)
    {
        int row = (int)((z - m_Min.Y) / m_Size.Y);
        return ((int)((x - m_Min.X) / m_Size.X + row * m_Stagger), row);
    }

    private bool IsLaid(float x, float z)
    {
        (int column, int row) = StoneAt(x, z);
        return x > m_Min.X && z > m_Min.Y && column < m_Laid.GetLength(0) && row < m_Laid.GetLength(1) && m_Laid[column, row];
    }

    private bool[,] LayStones(IslandShape shape)
    {
        int rows = (int)MathF.Ceiling((m_Max.Y - m_Min.Y) / m_Size.Y), columns = (int)MathF.Ceiling((m_Max.X - m_Min.X) / m_Size.X + rows * m_Stagger) + 1;
        bool[,] laid = new bool[columns, rows];
        for (int column = 0; column < columns; column++)
        {
            for (int row = 0; row < rows; row++)
                laid[column, row] = m_Data.Cover >= 1 || (m_IsDeck ? HasSection(column, row / SECTION, shape) : IsLeft(column, row, shape));
        }

        return laid;
    }

    private bool HasSection(int column, int section, IslandShape shape)
    {
        int first = section * SECTION;
        return IsLeft(column, first + SECTION / 2, shape) && IsOnSoil(column, first, shape) && IsOnSoil(column, first + SECTION - 1, shape);
    }

    private bool IsOnSoil(int column, int row, IslandShape shape)
    {
        Vector2 middle = GetMiddle(column, row);
        return OnSand || GroundPainter.IsSoil(shape, middle.X, middle.Y, MathF.Min(m_Size.X, m_Size.Y) / 2);
    }

    private Vector2 GetMiddle(int column, int row) => m_Min + new Vector2(column + .5f - row * m_Stagger, row + .5f) * m_Size;

    /// <summary>
    /// Whole groups of stones are missing, and more at the rim. Those at the ends of a row are cut straight, but none by the sand of the shore.
    /// </summary>
    private bool IsLeft(int column, int row, IslandShape shape)
    {
        const float GROUP = 12;
        Vector2 middle = GetMiddle(column, row);
        if (!IsOnSoil(column, row, shape))
            return false;
        if (m_Pattern == FloorPattern.Pans)
            return true;
        float here = Noise.Clouds(middle.X / GROUP + 31, middle.Y / GROUP + 57, 3) + (ModelMaths.Chance(column, row + 7) - .5f) * .04f;
        return here > .75f - m_Data.Cover / 2 + Maths.Smooth(1.5f, 0, Depth(middle.X, middle.Y)) * .2f;
    }

    /// <summary>Stones with grass in their joints, which shade the soil beside them.</summary>
    private Vector3 PaintCourses(Vector3 below, float x, float z, float inland, float wear)
    {
        if (m_IsLoose)
            return IsLaid(x, z) ? PaintSlab(below, x, z, inland, wear) : below;
        if (!IsLaid(x, z))
            return IsLaid(x - SHADE, z) || IsLaid(x - SHADE, z + SHADE) ? below * (m_IsDeck ? .74f : .86f) : below;
        (int column, int row) = StoneAt(x, z);
        float v = (z - m_Min.Y) / m_Size.Y, u = (x - m_Min.X) / m_Size.X + row * m_Stagger;
        float broad = Noise.Clouds(x * .13f + 19, z * .13f, 2) - .5f;
        Vector3 stone = m_Color * (.91f + .05f * ModelMaths.Chance(column, row) + .07f * wear + .3f * broad);
        if (!m_IsDeck)
            stone = Age(stone, column, row);
        Vector3 joint = Vector3.Lerp(Vector3.Lerp(m_Trim, stone, .72f), below * .85f, Maths.Smooth(.42f, .6f, wear) * .3f);
        if (m_IsDeck && IsRim(x, z, BEAM))
            return IsRim(x, z, BEAM - JOINT) ? m_Color * (1.3f + .1f * wear) : m_Trim;
        Vector3 laid = Vector3.Lerp(joint, stone, Maths.Smooth(0, JOINT, MathF.Min(ToJoint(u, v), Depth(x, z) - JOINT)));
        return Vector3.Lerp(below, laid, Maths.Smooth(0, .1f, inland));
    }

    /// <summary>A solid slab with chipped edges, often without a corner. Grass grows over its rim in tufts, but never shows through it.</summary>
    private Vector3 PaintSlab(Vector3 below, float x, float z, float inland, float wear)
    {
        const float BROKEN = .45f, LOST = .5f, TUFTS = .5f, BEVEL = .09f, DARK = .1f;
        (int column, int row) = StoneAt(x, z);
        Vector2 offset = new Vector2(x, z) - GetMiddle(column, row), half = (m_Size - new Vector2(GAP)) / 2;
        float chance = ModelMaths.Chance(column + 3, row + 17), fine = Noise.At(x * 4.7f + 13, z * 4.7f);
        float inside = FromEdge(offset, half);
        if (chance < BROKEN)
        {
            var corner = new Vector2(column % 2 == 0 ? 1 : -1, chance < BROKEN / 2 ? 1 : -1);
            inside = MathF.Min(inside, (half.X + half.Y - Vector2.Dot(offset, corner)) * .7f - LOST * half.Y * (.5f + chance));
        }

        inside -= CHIPPED * fine + TUFTS * Maths.Smooth(.5f, .75f, Noise.Clouds(x * .8f + 41, z * .8f + 3, 2) + (fine - .5f) * .2f);
        inside = MathF.Min(inside, inland);
        if (inside < 0)
            return below * float.Lerp(1, .8f, Maths.Smooth(-DARK, -DARK / 2, inside));
        Vector3 stone = Age(m_Color * (.86f + .14f * ModelMaths.Chance(column, row) + .07f * wear), column, row);
        float lit = Vector2.Dot(offset / half, s_Up) > 0 ? 1.1f : .84f;
        return Vector3.Lerp(below * .8f, stone * float.Lerp(lit, 1, Maths.Smooth(BEVEL * .6f, BEVEL, inside)), Maths.Smooth(0, .03f, inside));
    }

    /// <summary>Some groups of stones were laid later or have darkened, and single ones were replaced.</summary>
    private Vector3 Age(Vector3 stone, int column, int row)
    {
        const float REPLACED = .05f;
        float group = Noise.Clouds(column * m_Size.X * .24f + 7, row * m_Size.Y * .24f + 43, 2), chance = ModelMaths.Chance(column + 5, row + 11);
        stone = Vector3.Lerp(stone, m_Trim * 1.15f, .1f * Maths.Smooth(.53f, .6f, group));
        stone = Vector3.Lerp(stone, Vector3.Min(stone * s_Warm, Vector3.One), .3f * Maths.Smooth(.46f, .4f, group));
        return chance < REPLACED ? Vector3.Min(stone * 1.04f, Vector3.One) : stone;
    }

    /// <summary>Whether the edge of the laid stones is within this distance.</summary>
    private bool IsRim(float x, float z, float reach) =>
        !IsLaid(x - reach, z) || !IsLaid(x + reach, z) || !IsLaid(x, z - reach) || !IsLaid(x, z + reach);

    /// <summary>Positive inside a patch.</summary>
    private float PatchDepth(float x, float z, float depth) =>
        Noise.Clouds(x / m_Size.X + 31, z / m_Size.Y + 57, 3) - .75f + m_Data.Cover / 2 - Maths.Smooth(2, 0, depth) * .5f;

    private Vector3 PaintPatches(Vector3 below, float x, float z, float depth, float wear)
    {
        float inside = PatchDepth(x, z, depth) + (wear - .5f) * .06f;
        Vector3 patch = Vector3.Lerp(m_Trim, m_Color * (.86f + .28f * wear), Maths.Smooth(0, .06f, inside));
        return Vector3.Lerp(below, patch, .85f * Maths.Smooth(-.03f, .015f, inside));
    }

    /// <summary>Each pan is a shallow basin in trodden earth. Salt has dried on its banks, and its brine mirrors the sky in streaks.</summary>
    private Vector3 PaintPans(Vector3 below, float x, float z, float wear)
    {
        const float BANK = .3f, CORNER = 1.1f, SALT = .1f, CRUST = .5f;
        (int column, int row) = StoneAt(x, z);
        float fine = Noise.At(x * 3.3f + 5, z * 3.3f);
        float depth = FromEdge(new Vector2(x, z) - GetMiddle(column, row), m_Size / 2, CORNER) - BANK * (.7f + .6f * wear);
        if (depth < 0)
            return Vector3.Lerp(below, m_Trim * (1.1f + .3f * fine), .8f * Maths.Smooth(-BANK, -BANK * .6f, depth - .1f * fine));
        float brine = depth - SALT - CRUST * Maths.Smooth(.35f, .75f, Noise.Clouds(x * .9f + 5, z * .9f, 2) + .2f * (fine - .5f));
        Vector3 salt = s_Salt * (.9f + .12f * fine) * float.Lerp(.86f, 1, Maths.Smooth(0, .05f, depth));
        return StillWater.Paint(salt, m_Color, x, z, brine);
    }

    /// <summary>Where the salt of pans is heaped up: at their far ends, as seen by the camera.</summary>
    public IEnumerable<Vector2> GetHeaps(GroundPlan ground)
    {
        if (m_Pattern != FloorPattern.Pans)
            yield break;
        for (int column = 0; column < m_Laid.GetLength(0); column++)
        {
            for (int row = 0; row < m_Laid.GetLength(1); row++)
            {
                Vector2 middle = GetMiddle(column, row);
                float aside = (ModelMaths.Chance(column, row + 21) - .5f) * m_Size.X * .4f;
                if (IsLaid(middle.X, middle.Y) && !IsReserved(middle.X, middle.Y, ground))
                    yield return middle + GameView.Away * (m_Size.Y * .22f) + new Vector2(aside, 0);
            }
        }
    }

    /// <summary>Metres from the edge of a rectangle with round corners, negative outside.</summary>
    private static float FromEdge(Vector2 offset, Vector2 half, float corner = .3f)
    {
        Vector2 beyond = Vector2.Abs(offset) - half + new Vector2(corner);
        return corner - Vector2.Max(beyond, Vector2.Zero).Length() - MathF.Min(MathF.Max(beyond.X, beyond.Y), 0);
    }

    private Vector3 PaintRings(Vector3 below, float x, float z, float wear)
    {
        float radius = Vector2.Distance(new Vector2(x, z), (m_Min + m_Max) / 2) + (wear - .5f) * m_Size.Y;
        float nearest = MathF.Max(MathF.Round(radius / m_Size.X), 1) * m_Size.X, toLine = MathF.Abs(radius - nearest) - m_Size.Y / 2;
        float left = .3f + .7f * Maths.Smooth(.6f, .48f, wear);
        return nearest > (m_Max.X - m_Min.X) / 2 ? below : Vector3.Lerp(below, m_Color * (.9f + .2f * wear), left * Maths.Smooth(JOINT, -JOINT, toLine));
    }

    /// <summary>Each step has a shaded front below a worn, bright edge. Grass creeps in from the ends and over the treads.</summary>
    private Vector3 PaintSteps(Vector3 below, float x, float z, float wear)
    {
        const float FRONT = .6f, EDGE = .89f;
        (int column, int row) = StoneAt(x, z);
        float v = Maths.Fraction((z - m_Min.Y) / m_Size.Y), u = (x - m_Min.X) / m_Size.X + row * STAGGER, height = (z - m_Min.Y) / (m_Max.Y - m_Min.Y);
        Vector3 stone = m_Color * (.84f + .14f * height + .1f * ModelMaths.Chance(column, row) + .16f * wear);
        stone = Vector3.Lerp(stone, m_Trim, .7f * Maths.Smooth(JOINT, 0, (.5f - MathF.Abs(Maths.Fraction(u) - .5f)) * m_Size.X));
        float end = MathF.Min(x - m_Min.X, m_Max.X - x) - 3.4f * ModelMaths.Chance(row, 3) * wear - .5f * ModelMaths.Chance(column, row + 5);
        float overgrown = Maths.Smooth(.56f, .6f, wear + .1f * ModelMaths.Chance(column, row + 9) - .05f);
        stone = Vector3.Lerp(stone, below, overgrown * (v < FRONT ? .75f : .2f));
        stone *= v < FRONT ? 1 - .3f * Maths.Smooth(FRONT - .3f, FRONT, v) : v < EDGE ? float.Lerp(.5f, .68f, (v - FRONT) / (EDGE - FRONT)) : 1.18f;
        return Vector3.Lerp(below, Vector3.Min(stone, Vector3.One), Maths.Smooth(0, .12f, end));
    }

    /// <summary>A rose whose stones have parted along their joints: those on one side of the crack have slid a little.</summary>
    private Vector3 PaintCompass(Vector3 below, Vector2 offset, float wear)
    {
        const float GAP = .07f, FADED = .3f;
        float rim = (m_Max.X - m_Min.X) / 2, radius = offset.Length();
        if (radius > rim)
            return below;
        float gap = GAP * (1 - .6f * radius / rim);
        bool hasSlid = HasSlid(offset);
        bool isInCrack = HasSlid(offset + new Vector2(gap, 0)) != hasSlid || HasSlid(offset + new Vector2(0, gap)) != hasSlid;
        (int column, int row) = CompassStoneAt(offset);
        float joint = ToJoint((offset.X + 99 - m_Min.X) / m_Size.X + row * STAGGER, (offset.Y + 99 - m_Min.Y) / m_Size.Y);
        Vector3 color = Vector3.Lerp(PaintSmoothRose(hasSlid ? offset + s_Slip : offset, rim), m_Color, FADED);
        color *= (.84f + .12f * ModelMaths.Chance(column, row) + .2f * wear) * (1 - .22f * Maths.Smooth(JOINT, 0, joint));
        return Vector3.Lerp(below * .62f, isInCrack ? s_Gap : color, Maths.Smooth(0, .1f, rim - radius));
    }

    /// <summary>The area may begin at negative coordinates.</summary>
    private (int Column, int Row) CompassStoneAt(Vector2 offset) => StoneAt(offset.X + 99, offset.Y + 99);

    /// <summary>Whether the stone at a place lies beyond a line past the middle of the compass.</summary>
    private bool HasSlid(Vector2 offset)
    {
        (int column, int row) = CompassStoneAt(offset);
        Vector2 middle = GetMiddle(column, row) - new Vector2(99);
        return middle.X * .55f + middle.Y * .83f > 2.6f;
    }

    /// <summary>Averages the colours around a place, or the edges of the rose would show the pixels of the texture.</summary>
    private Vector3 PaintSmoothRose(Vector2 offset, float rim)
    {
        const int SIDE = 3;
        const float STEP = .02f;
        Vector3 sum = default;
        for (int i = 0; i < SIDE * SIDE; i++)
        {
            Vector2 place = offset + new Vector2(i % SIDE - 1, i / SIDE - 1) * STEP;
            sum += PaintRose(place, place.Length() / rim);
        }

        return sum / (SIDE * SIDE);
    }

    /// <summary>Eight points, each with a light and a dark half, within a ring of degrees.</summary>
    /// <param name="share">Of the way from the middle to the rim.</param>
    private Vector3 PaintRose(Vector2 offset, float share)
    {
        Vector3 ground = Vector3.Lerp(m_Color, m_Trim, .16f), brass = Soil.Read("A07C46");
        float turn = MathF.Atan2(offset.X, offset.Y) / MathF.Tau;
        if (share > .84f)
            return share is > .96f or < .87f ? brass : Maths.Fraction(turn * 32) < .5f ? Vector3.Lerp(m_Trim, m_Color, .7f) : m_Color;
        float cardinal = MathF.Abs(Maths.Fraction(turn * 4 + .5f) - .5f) * 2, between = MathF.Abs(Maths.Fraction(turn * 4) - .5f) * 2;
        if (share < .1f)
            return brass;
        if (IsInPoint(cardinal, share, .82f, .2f))
            return Maths.Fraction(turn * 4) < .5f ? m_Trim : Vector3.Min(m_Color * 1.2f, Vector3.One);
        if (IsInPoint(between, share, .58f, .2f))
            return Maths.Fraction(turn * 4 + .5f) < .5f ? m_Trim * 1.35f : brass * 1.05f;
        return MathF.Abs(share - .6f) < .012f ? brass : ground;
    }

    /// <summary>Whether a place lies in a kite from the middle to <paramref name="tip"/>, which is widest at <paramref name="waist"/>.</summary>
    /// <param name="aside">The angle to its axis, 1 at the next axis.</param>
    private static bool IsInPoint(float aside, float share, float tip, float waist)
    {
        float angle = aside * MathF.PI / 4, along = share * MathF.Cos(angle), across = share * MathF.Sin(angle);
        return along < tip && across < (along < waist ? along * MathF.Tan(MathF.PI / 8) * 1.3f : waist * .54f * (tip - along) / (tip - waist));
    }

    private Vector3 PaintLamplight(Vector3 below, float x, float z)
    {
        var offset = new Vector2(Maths.Fraction((x - m_Min.X) / m_Size.X) - .5f, Maths.Fraction((z - m_Min.Y) / m_Size.Y) - .5f);
        return Vector3.Lerp(below, Vector3.Min(below * .5f + m_Color * .7f, Vector3.One), Maths.Smooth(.4f, 0, offset.Length()));
    }
}
