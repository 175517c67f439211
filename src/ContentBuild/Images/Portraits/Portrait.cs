using Ironvale.ContentBuild.Models;
using Ironvale.ContentBuild.Models.Buildings;
using Ironvale.ContentBuild.Models.Cast;
using Ironvale.ContentBuild.Packing;
using SkiaSharp;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Images;

/// <summary>
/// Renders a model's card portrait, on a transparent background and aligned to the top because short cards crop the bottom.
/// </summary>
internal sealed class Portrait
{
    /// <summary>Increment when the rendering changes, to invalidate the cache.</summary>
    public const int VERSION = 18;

    /// <summary>The same for things and buildings, whose surfaces are worn.</summary>
    private const int FINISH = 1;

    /// <summary>The height of a person of usual build in heads.</summary>
    private const float LONGEST = 3;

    /// <summary>The height of a hero as a multiple of that of others who stand beside them.</summary>
    private const float BESIDE_HERO = 1.12f;

    /// <summary>Where buildings stand, as a share of the width from the top, so that they share a floor.</summary>
    private const float BASELINE = .93f;

    /// <summary>The width of the image as a multiple of a thing's, so that wide ones don't touch the sides of their frames.</summary>
    private const float BREADTH = 1.24f;

    /// <summary>The size of a square with a gun as a multiple of the gun's, and at least of that of all it stands on: some only turn a lamp.</summary>
    private const float GUN_SHARE = 1.1f, LEAST_SHARE = .55f;

    /// <summary>What a close-up shows at least, as a multiple of the person's height.</summary>
    private const float CLOSE_WIDTH = .92f, CLOSE_HEIGHT = .88f;

    /// <summary>The painter leaves a margin around the requested area.</summary>
    private const float FILLED = .92f;

    /// <summary>The light on people who move: how much they gain of the openness that the rest pose lacks, and what comes from the viewer.</summary>
    private const float FREEDOM = .7f;

    private static readonly Vector3 s_Front = V(.50f, .46f, .42f);

    /// <summary>The same light on people at rest, who have less of it: it warms what the sun doesn't reach of their faces.</summary>
    private static readonly Vector3 s_Near = V(.34f, .24f, .17f);

    private static readonly SKPngEncoderOptions s_Smallest = new(SKPngEncoderFilterFlags.AllFilters, 9);

    private readonly Lighting m_Lighting;
    private readonly float m_Pitch, m_Yaw;
    private readonly bool m_IsBuilding, m_IsMachine, m_IsHero;
    private readonly Vector3 m_Right, m_Up, m_Back;
    private readonly List<Mesh> m_Meshes;
    private readonly Mesh m_Pedestal;
    private readonly Vector3[] m_Head;

    /// <summary>What a building turns towards its target; empty if nothing does.</summary>
    private readonly Vector3[] m_Gun;

    /// <param name="recipe">The model.</param>
    /// <param name="clip">Poses it as at the end of this clip.</param>
    /// <param name="facing">Its angle in degrees, at 180 towards the camera; null for that of its kind.</param>
    public Portrait(ModelRecipe recipe, AnimationClip? clip = null, float? facing = null)
    {
        Model model = ModelCatalogue.Make(GetFine(recipe));
        bool isPerson = recipe.Name.StartsWith("Troop_") || recipe.Name.StartsWith("Hero_"), isBuilding = recipe.Facing == ModelFacing.Backward;
        bool isFlyer = recipe.Name.StartsWith("Air_"), hasBase = recipe.Name.StartsWith("Sea_") || recipe.Name.StartsWith("Veh_");
        (m_IsBuilding, m_IsMachine, m_IsHero) = (isBuilding, isFlyer || hasBase, recipe.Name.StartsWith("Hero_"));
        (m_Pitch, m_Yaw) = isPerson ? (13, 0)
            : isBuilding ? (32, 35)
            : isFlyer ? (34, 0)
            : (24, 0);
        m_Lighting = recipe.IsSkarn || recipe.Name.StartsWith("SBuild_") || recipe.Name.StartsWith("SDef_") ? Lighting.DuskPortrait : Lighting.DayPortrait;
        float turn = facing
            ?? (isBuilding ? 0
            : isPerson ? 155
            : 138);
        if (isPerson)
            m_Lighting = m_Lighting with { Front = s_Near };
        Mesh mesh = ModelPoser.At(model, clip ?? new AnimationClip { Length = 1 }, 1, TurnY(turn));
        if (clip != null)
        {
            m_Lighting = m_Lighting with { Front = s_Front };
            mesh.Colors = [.. mesh.Colors.Select(static colour => colour with { A = float.Lerp(colour.A, 1, FREEDOM) })];
        }

        m_Pedestal = Pedestal(recipe, mesh.Bounds, isPerson ? .42f : 0);
        m_Meshes = hasBase ? [mesh, m_Pedestal] : [mesh];
        m_Head = !isPerson ? [] : FindParts(Bones.HEAD);
        m_Gun = !isBuilding ? [] : FindParts(Bones.TURRET, Bones.BARREL);

        m_Back = V(Sin(m_Yaw) * Cos(m_Pitch), -Sin(m_Pitch), Cos(m_Yaw) * Cos(m_Pitch));
        m_Right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, m_Back));
        m_Up = Vector3.Cross(m_Back, m_Right);

        Vector3[] FindParts(params string[] joints) =>
            [.. mesh.Vertices.Where((_, i) => joints.Contains(model.Joints[(int)mesh.Uv2[i].X].Name))];
    }

    /// <summary>Changes with the picture of a thing, for the cache.</summary>
    public static string GetVersion(ModelRecipe thing) => $"{ModelVersions.VersionOf(GetFine(thing))} {VERSION} {FINISH}";

    /// <summary>People, vehicles and crates have versions of their own for pages.</summary>
    private static ModelRecipe GetFine(ModelRecipe recipe) => recipe.IsCloseUp ? recipe : Finish.Of(recipe);

    /// <summary>The image's width in pixels.</summary>
    public int Width { get; init; } = 256;

    /// <summary>A person, of whom a card's window shows the part from the knees up; anything else in full.</summary>
    public byte[] Whole() => m_Head.Length > 0 ? PaintPerson(.76f, 1.5f)
        : m_IsMachine ? PaintMachine(1.5f)
        : PaintThing(1.5f, m_Meshes[0].Vertices);

    /// <summary>The whole model, for those that are not shown on a card. The image ends at its feet, so that it can stand on a floor.</summary>
    public byte[] Square()
    {
        using SKBitmap image = new ModelPainter(m_Meshes, m_Lighting, m_Pitch, m_Yaw, 1).Draw(Width, Width);
        SKColor[] pixels = image.Pixels;
        int top = Array.FindIndex(pixels, static pixel => pixel.Alpha > 0) / Width;
        int end = Array.FindLastIndex(pixels, static pixel => pixel.Alpha > 0) / Width + 1;
        return Trim(image, new SKRectI(0, top, Width, end));
    }

    /// <summary>The whole model without any margin, for large frames.</summary>
    public byte[] Filling()
    {
        using SKBitmap image = new ModelPainter(m_Meshes, m_Lighting, m_Pitch, m_Yaw, 1).Draw(Width, Width);
        return TrimToDrawn(image);
    }

    /// <summary>A person, vehicle or boat with the whole of its base. The image ends where they end, so that they fill their frame.</summary>
    public byte[] OnPedestal()
    {
        Vector3[] subject = [.. m_Meshes[0].Vertices, .. m_Pedestal.Vertices];
        if (m_Head.Length == 0)
            return PaintThing(1, subject);
        var frame = new Mesh { Vertices = subject };
        frame.Upload();
        using SKBitmap image = Draw([frame, m_Meshes[0], m_Pedestal], 1.2f);
        return TrimToDrawn(image);
    }

    /// <summary>
    /// A person, in a wide frame only from the thighs up, or anything else in full, for frames that are filled with the image: these cut off what is
    /// left of it at two sides.
    /// </summary>
    /// <param name="frame">The height of the frame as a multiple of its width.</param>
    public byte[] CloseUp(float frame)
    {
        Vector3[] subject = m_Head.Length > 0 ? m_Head : m_Meshes[0].Vertices;
        (float left, float right, float top) = Reach(subject);
        if (m_Head.Length > 0)
        {
            float person = GetHeight(top), wide = person * MathF.Max(CLOSE_WIDTH, CLOSE_HEIGHT / frame), above = person * .12f;

            // A tall frame has room for all of them, and for what they hold upright; a pole without its end could be anything.
            if (frame > 1)
            {
                float margin = person * .05f;
                above = Math.Clamp(m_Meshes[0].Vertices.Max(v => Vector3.Dot(v, m_Up)) - top + margin, above, person * .4f);
                wide = MathF.Max(wide, (top + above + 2 * margin) / frame);
            }

            return Paint((left + right) / 2, top + above, wide, frame, subject.Max(v => Vector3.Dot(v, m_Back)) / 2);
        }

        float tall = top - subject.Min(v => Vector3.Dot(v, m_Up)), width = MathF.Max(right - left, tall / frame) * BREADTH;
        return Paint((left + right) / 2, top + (width * frame - tall) / 2, width, frame);
    }

    public byte[] Head() => PaintPerson(.56f, 1);

    /// <summary>A defence's gun without most of what it stands on, or the whole of one that has none. It fills the square.</summary>
    public byte[] Gun()
    {
        Vector3[] subject = m_Gun.Length > 0 ? m_Gun : m_Meshes[0].Vertices;
        (float left, float right, float top) = Reach(subject);
        float tall = top - subject.Min(v => Vector3.Dot(v, m_Up)), least = m_Meshes[0].Vertices.Max(v => Vector3.Dot(v, m_Up)) * LEAST_SHARE;
        float width = MathF.Max(MathF.Max(right - left, tall) * GUN_SHARE, least);
        return Paint((left + right) / 2, top + (width - tall) / 2, width, 1, subject.Min(v => Vector3.Dot(v, m_Back)));
    }

    /// <summary>
    /// A person as in <see cref="Whole"/>, with room above for what they hold: on a large card, they lean out of the frame.
    /// </summary>
    public byte[] Risen() => PaintPerson(.76f, 1.5f, Game.RewardFace.HEADROOM);

    /// <summary>
    /// A person with all that they hold, as tall as everybody but the heroes, with the head in the middle of the width; or a vehicle without a base. What
    /// stands on the floor is a tenth of <see cref="Width"/> above the lower edge, as some hold what stands in front of them.
    /// </summary>
    public byte[] Standing()
    {
        bool isPerson = m_Head.Length > 0;
        Vector3[] subject = isPerson ? m_Head : m_Meshes[0].Vertices;
        (float left, float right, float top) = Reach(subject);
        float floor = isPerson ? 0 : subject.Min(v => Vector3.Dot(v, m_Up));
        float width = isPerson ? GetStature(top) * 2.2f : MathF.Max(right - left, top - floor) * BREADTH;
        using SKBitmap image = Render((left + right) / 2, floor + width * .9f, width, 1, 0, m_Meshes[0]);
        SKColor[] pixels = image.Pixels;
        int[] drawn = [.. Enumerable.Range(0, pixels.Length).Where(i => pixels[i].Alpha > 0)];
        int reach = drawn.Max(i => Math.Abs(i % Width * 2 + 1 - Width)) / 2 + 1;
        return Trim(image, new SKRectI(Math.Max(Width / 2 - reach, 0), drawn[0] / Width, Math.Min(Width / 2 + reach, Width), Width));
    }

    /// <summary>A low base, or a patch of sea for boats. A pale base would outshine the machine on it.</summary>
    private static Mesh Pedestal(ModelRecipe recipe, Bounds model, float least)
    {
        bool isBoat = recipe.Name.StartsWith("Sea_");
        Vector3 colour = isBoat ? Hex(0x3BB5C9)
            : recipe.IsSkarn ? Palette.DarkSlate * .75f
            : Palette.DarkTeal * .55f;
        return Stand(recipe.IsSkarn, MathF.Max(MathF.Max(model.Size.X, model.Size.Z) * (least > 0 ? .52f : .46f), least), isBoat ? .02f : 0, colour);
    }

    private static Mesh Stand(bool isSkarn, float radius, float top, Vector3 colour)
    {
        var stand = new MeshBuilder { PaintHeight = 0 };
        stand.Prism(Outline.Polygon(isSkarn ? 8 : 24, radius), -.2f, top, .05f, colour);
        return ModelBaker.Bake("Stand", stand, ModelFacing.Backward).Whole;
    }

    /// <summary>The height of a person. A lanky one counts as one of usual build, or the face would be small.</summary>
    private float GetHeight(float top) => MathF.Min(top, (top - m_Head.Min(v => Vector3.Dot(v, m_Up))) * LONGEST);

    /// <summary>The height by which people are scaled who stand side by side. A lanky hero may tower above the others, but nobody above a hero.</summary>
    private float GetStature(float top) => m_IsHero ? GetHeight(top) : top * BESIDE_HERO;

    /// <param name="share">The image width as a multiple of the person's height.</param>
    /// <param name="height">The image height as a multiple of its width.</param>
    /// <param name="room">Additional height above.</param>
    private byte[] PaintPerson(float share, float height, float room = 0)
    {
        (float left, float right, float top) = Reach(m_Head);
        float width = MathF.Max(GetHeight(top) * share, (right - left) * 1.04f);
        Vector3 crown = m_Head.MaxBy(v => Vector3.Dot(v, m_Up));
        return Paint((left + right) / 2, top + width * (.05f + room), width, height + room, Vector3.Dot(crown, m_Back));
    }

    /// <summary>A machine with the whole of its base, as large as the square at the top of the image allows.</summary>
    /// <param name="height">The image height as a multiple of its width.</param>
    private byte[] PaintMachine(float height)
    {
        var subject = new Mesh { Vertices = [.. m_Meshes.SelectMany(static mesh => mesh.Vertices)] };
        subject.Upload();
        using SKBitmap machine = Draw([subject, .. m_Meshes], 1);
        using SKSurface image = SKSurface.Create(new SKImageInfo(Width, (int)(Width * height)));
        image.Canvas.DrawBitmap(machine, 0, 0, SKSamplingOptions.Default);
        using SKData data = image.Snapshot().Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    private byte[] PaintThing(float height, Vector3[] subject)
    {
        (float left, float right, float top) = Reach(subject);
        float tall = top - subject.Min(v => Vector3.Dot(v, m_Up)), width = MathF.Max((right - left) * BREADTH, tall * 1.18f);

        // The margin makes up for the nearer half of what sticks out towards the camera, such as a bow.
        float depth = subject.Min(v => Vector3.Dot(v, m_Back)) / 2;
        return Paint((left + right) / 2, m_IsBuilding ? top - tall + width * BASELINE : top + (width - tall) / 2, width, height, depth);
    }

    private (float Left, float Right, float Top) Reach(Vector3[] subject) =>
        (subject.Min(v => Vector3.Dot(v, m_Right)), subject.Max(v => Vector3.Dot(v, m_Right)), subject.Max(v => Vector3.Dot(v, m_Up)));

    /// <param name="height">The image height as a multiple of its width.</param>
    /// <param name="depth">Where the frame stands along the view. Whatever is nearer to the camera looks larger and may be cut.</param>
    private byte[] Paint(float middle, float top, float width, float height, float depth = 0)
    {
        using SKBitmap image = Render(middle, top, width, height, depth, [.. m_Meshes]);
        return Encode(image);
    }

    private SKBitmap Render(float middle, float top, float width, float height, float depth, params Mesh[] meshes)
    {
        Vector3 centre = m_Right * middle + m_Up * (top - width * height / 2) + m_Back * depth;
        Vector3 x = m_Right * width / 2 * FILLED, y = m_Up * width * height / 2 * FILLED;
        var frame = new Mesh { Vertices = [centre - x - y, centre + x - y, centre - x + y, centre + x + y] };
        frame.Upload();

        return Draw([frame, .. meshes], height);
    }

    /// <summary>Frames the first mesh.</summary>
    private SKBitmap Draw(IReadOnlyList<Mesh> meshes, float height) =>
        new ModelPainter(meshes, m_Lighting, m_Pitch, m_Yaw, 1 / height).Draw(Width, (int)(Width * height));

    private static byte[] TrimToDrawn(SKBitmap image)
    {
        SKColor[] pixels = image.Pixels;
        int width = image.Width;
        int[] drawn = [.. Enumerable.Range(0, pixels.Length).Where(i => pixels[i].Alpha > 0)];
        return Trim(image, new SKRectI(drawn.Min(i => i % width), drawn[0] / width, drawn.Max(i => i % width) + 1, drawn[^1] / width + 1));
    }

    private static byte[] Trim(SKBitmap image, SKRectI area)
    {
        using var trimmed = new SKBitmap();
        if (!image.ExtractSubset(trimmed, area))
            throw new InvalidDataException("The model is invisible");
        return Encode(trimmed);
    }

    private static byte[] Encode(SKBitmap image)
    {
        using SKPixmap pixels = image.PeekPixels();
        using SKData data = pixels.Encode(s_Smallest) ?? throw new InvalidDataException("The picture can't be encoded");
        return data.ToArray();
    }
}
