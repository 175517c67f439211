using Ironvale.ContentBuild.Models.Cast;
using SkiaSharp;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models;

/// <summary>
/// A software renderer that draws models with the game's lighting, for previews and portraits. It works in a space with +z towards the
/// viewer.
/// </summary>
public sealed class ModelPainter
{
    private const float FIELD_OF_VIEW = 23;
    private const int SHADOW_SIZE = 2400;

    /// <summary>
    /// How far shadows reach from the middle, as a multiple of the framed mesh's diagonal: a wide sea around it would make them coarse.
    /// </summary>
    private const float SHADOW_REACH = 1.1f;

    /// <summary>The diagonal of a reward crate.</summary>
    private const float CRATE = 2.2f;

    private static readonly Vector3 s_ToFill = V(.50f, .30f, .81f);

    /// <summary>To the lamp behind the model, whose light lines the edge that is turned away from the sun.</summary>
    private static readonly Vector3 s_ToBack = Vector3.Normalize(V(.92f, .28f, -.28f));

    private readonly Lighting m_Lighting;
    private readonly IReadOnlyList<Mesh> m_Meshes;
    private readonly Vector3 m_Middle, m_ToCamera, m_Right, m_Up;
    private readonly float m_Distance, m_Reach;

    /// <summary>The size of a shadow map pixel, in metres.</summary>
    private readonly float m_Texel;

    /// <summary>How many times larger the patterns of wood and metal are than on a crate, which is as large as the picture shows them well.</summary>
    private readonly float m_Coarseness;
    private readonly Rasterizer m_Shadow = new(SHADOW_SIZE, SHADOW_SIZE);

    /// <param name="meshes">What to draw, in game space; the first one is framed to fill the image.</param>
    public ModelPainter(IReadOnlyList<Mesh> meshes, Lighting lighting, float pitch = 50, float yaw = 35, float aspect = 1.5f)
    {
        m_Meshes = meshes;
        m_Lighting = lighting;
        m_Reach = MathF.Min(meshes.Max(m => m.Bounds.Size.Length()) * .75f, meshes[0].Bounds.Size.Length() * SHADOW_REACH) + 1;
        m_Texel = 2 * m_Reach / SHADOW_SIZE;
        m_Coarseness = meshes[0].Bounds.Size.Length() / CRATE;
        m_ToCamera = V(-Sin(yaw) * Cos(pitch), Sin(pitch), Cos(yaw) * Cos(pitch));
        m_Right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, m_ToCamera));
        m_Up = Vector3.Cross(m_ToCamera, m_Right);
        m_Middle = MiddleOfView();
        m_Distance = FitDistance(aspect);
        EachFace((mesh, a, b, c) =>
        {
            // As in the game, what glows casts no shadow.
            if (mesh.Uv[a].X <= 0)
                m_Shadow.Fill(InShadow(mesh.Vertices[a]), InShadow(mesh.Vertices[b]), InShadow(mesh.Vertices[c]));
        });
    }

    private static float Zoom => 1 / MathF.Tan(float.DegreesToRadians(FIELD_OF_VIEW / 2));

    /// <summary>The share of the image that is above the horizon.</summary>
    public static float FindHorizon(float pitch) => (1 - Zoom * MathF.Tan(float.DegreesToRadians(pitch))) / 2;

    /// <summary>Renders the image on a transparent background.</summary>
    public SKBitmap Draw(int width, int height)
    {
        const int fine = 2;
        var raster = new Rasterizer(width * fine, height * fine);
        var bitmap = new SKBitmap(raster.Width, raster.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var light = new Vector3[raster.Width * raster.Height];
        var normals = new Vector3[light.Length];
        EachFace((mesh, a, b, c) =>
        {
            Vector3 outside = Vector3.Cross(mesh.Vertices[b] - mesh.Vertices[a], mesh.Vertices[c] - mesh.Vertices[a]);
            if (Vector3.Dot(Flip(outside), ToCameraFrom(Flip(mesh.Vertices[a]))) <= 0)
                return;

            float livery = mesh.Uv2.Length > 0 ? mesh.Uv2[a].Y : 0;
            bool isHead = Figure.IsHead(livery);
            Fabric? fabric = Fabrics.Find(livery);
            Vector3 face = Flip(mesh.Normals[a]);
            raster.Fill(OnScreen(mesh.Vertices[a], raster), OnScreen(mesh.Vertices[b], raster), OnScreen(mesh.Vertices[c], raster), (index, share) =>
            {
                Vector3 place = mesh.Vertices[a] * share.X + mesh.Vertices[b] * share.Y + mesh.Vertices[c] * share.Z;
                Vector3 normal = Vector3.Normalize(mesh.Normals[a] * share.X + mesh.Normals[b] * share.Y + mesh.Normals[c] * share.Z);
                Vector4 paint = (Vector4)mesh.Colors[a] * share.X + (Vector4)mesh.Colors[b] * share.Y + (Vector4)mesh.Colors[c] * share.Z;
                float glow = mesh.Uv[a].X * share.X + mesh.Uv[b].X * share.Y + mesh.Uv[c].X * share.Z;
                light[index] = glow > 0 ? paint.AsVector3() * paint.AsVector3() * glow * 3.2f
                    : Light(Flip(place), Flip(normal), paint, fabric, isHead ? 1 : Sun(place, face));
                normals[index] = glow > 0 || fabric is null or < Fabric.WoodAcross ? Vector3.Zero : OnView(Flip(normal));
            });
        });
        var wear = new SurfaceWear(raster.Width, raster.Height, raster.Depth, normals, m_Distance / Zoom * 2 / raster.Height);
        bitmap.Pixels = [.. light.Select((colour, i) => raster.Depth[i] < float.MaxValue ? ToneMap(colour * wear.GetLight(i)) : SKColor.Empty)];
        return bitmap.Resize(
            new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    private Vector3 OnView(Vector3 v) => V(Vector3.Dot(v, m_Right), Vector3.Dot(v, m_Up), Vector3.Dot(v, m_ToCamera));

    private static Vector3 Flip(Vector3 v) => v * V(1, 1, -1);

    private void EachFace(Action<Mesh, int, int, int> visit)
    {
        foreach (Mesh mesh in m_Meshes)
        {
            int[] t = mesh.Triangles();
            for (int i = 0; i < t.Length; i += 3)
                visit(mesh, t[i], t[i + 1], t[i + 2]);
        }
    }

    // ------------------------------------------------------------------ framing

    /// <summary>The point that centres the first mesh on the screen.</summary>
    private Vector3 MiddleOfView()
    {
        Vector3 Middle(Vector3 axis)
        {
            float[] places = [.. m_Meshes[0].Vertices.Select(v => Vector3.Dot(Flip(v), axis))];
            return axis * (places.Min() + places.Max()) / 2;
        }

        return Middle(m_Right) + Middle(m_Up) + Middle(m_ToCamera);
    }

    /// <summary>The camera distance at which the whole first mesh is inside the frame.</summary>
    private float FitDistance(float aspect) => m_Meshes[0].Vertices.Max(vertex =>
    {
        Vector3 v = Flip(vertex) - m_Middle;
        float side = MathF.Max(MathF.Abs(Vector3.Dot(v, m_Right)) / aspect, MathF.Abs(Vector3.Dot(v, m_Up)));
        return side * Zoom / .92f + Vector3.Dot(v, m_ToCamera);
    });

    private Vector3 ToCameraFrom(Vector3 place) => m_Middle + m_ToCamera * m_Distance - place;

    private Vector3 OnScreen(Vector3 vertex, Rasterizer raster)
    {
        Vector3 v = Flip(vertex) - m_Middle;
        float distance = m_Distance - Vector3.Dot(v, m_ToCamera), scale = Zoom / distance * raster.Height / 2;
        return V(raster.Width / 2f + Vector3.Dot(v, m_Right) * scale, raster.Height / 2f - Vector3.Dot(v, m_Up) * scale, distance);
    }

    private Vector3 InShadow(Vector3 vertex)
    {
        Vector3 v = Flip(vertex) - m_Middle, x = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, m_Lighting.ToSun)), y = Vector3.Cross(m_Lighting.ToSun, x);
        float scale = SHADOW_SIZE / 2f / m_Reach;
        return V(SHADOW_SIZE / 2f + Vector3.Dot(v, x) * scale, SHADOW_SIZE / 2f + Vector3.Dot(v, y) * scale, -Vector3.Dot(v, m_Lighting.ToSun));
    }

    // ------------------------------------------------------------------ lighting

    /// <param name="colour">With the openness as its alpha.</param>
    /// <param name="fabric">What it is made of; null for scenery, whose surface is dull.</param>
    /// <param name="sun">How much of the sun reaches it.</param>
    private Vector3 Light(Vector3 place, Vector3 normal, Vector4 colour, Fabric? fabric, float sun)
    {
        FabricLight look = fabric is { } known ? FabricLight.Of(known) : default;
        if (fabric >= Fabric.WoodAcross)
            look = look.Enlarge(m_Coarseness);
        Vector3 view = Vector3.Normalize(ToCameraFrom(place)), paint = colour.AsVector3() * colour.AsVector3();
        (normal, float tone) = look.Emboss(place, normal);
        paint *= tone;
        float open = colour.W, edge = 1 - MathF.Max(Vector3.Dot(normal, view), 0), facing = Vector3.Dot(normal, m_Lighting.ToSun);

        Vector3 light = Vector3.Lerp(m_Lighting.Ground, m_Lighting.Sky, normal.Y * .5f + .5f) * open * open;
        light += m_Lighting.Fill * MathF.Max(Vector3.Dot(normal, s_ToFill), 0) * open;
        light += m_Lighting.Rim * MathF.Pow(edge, 3) * open * MathF.Max(normal.Y + .35f, 0) * .8f;
        light += m_Lighting.Rim * MathF.Pow(MathF.Max(Vector3.Dot(normal, s_ToBack), 0), 2) * open * .9f;
        light += m_Lighting.Front * (1 - edge) + m_Lighting.Sky * look.Fuzz * edge * edge * open;

        float gleam = look.Shine > 0 ? look.Shine * MathF.Pow(MathF.Max(Vector3.Dot(normal, Vector3.Normalize(view + m_Lighting.ToSun)), 0), look.Sharpness) : 0;
        Vector3 reflected = fabric is Fabric.Metal or Fabric.Iron ? paint * 3 : Vector3.One;
        Vector3 sunlit = paint * MathF.Max((facing + look.Softness) / (1 + look.Softness), 0) + reflected * gleam;
        return paint * light + sunlit * m_Lighting.Sun * sun * (.35f + .65f * open);
    }

    /// <summary>The fraction of sunlight that reaches a point, averaged over a square of three by three shadow map pixels around it.</summary>
    private float Sun(Vector3 place, Vector3 normal)
    {
        // Wide scenes have coarse shadows, which need more distance to the surface that casts them.
        Vector3 p = InShadow(place + Flip(normal) * MathF.Max(.03f, 3.5f * m_Texel));
        float slack = MathF.Max(.02f, 2 * m_Texel), left = p.X - 1.5f, top = p.Y - 1.5f, lit = 0;
        for (int i = 0; i < 16; i++)
        {
            int x = (int)MathF.Floor(left) + i % 4, y = (int)MathF.Floor(top) + i / 4;
            if (x is < 0 or >= SHADOW_SIZE || y is < 0 or >= SHADOW_SIZE || m_Shadow.Depth[y * SHADOW_SIZE + x] > p.Z - slack)
                lit += Covered(x, left) * Covered(y, top);
        }

        return lit / 9;

        static float Covered(int pixel, float start) => MathF.Min(pixel + 1, start + 3) - MathF.Max(pixel, start);
    }

    /// <summary>Tone mapping: compresses the light, takes the square root and adds a slight S-curve for contrast.</summary>
    private static SKColor ToneMap(Vector3 light)
    {
        Vector3 c = Vector3.SquareRoot(light * (Vector3.One + .05f * light) / (Vector3.One + .58f * light));
        c = Vector3.Clamp(c, Vector3.Zero, Vector3.One);
        c = Vector3.Lerp(c, c * c * (V(3, 3, 3) - 2 * c), .38f) * 255;
        return new SKColor((byte)c.X, (byte)c.Y, (byte)c.Z);
    }
}
