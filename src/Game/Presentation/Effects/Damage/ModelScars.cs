using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>Damages a building's model: soot, dents and loose parts around its wounds, and a lean.</summary>
internal sealed class ModelScars(Model intact, ModelPieces pieces)
{
    /// <summary>Share of the height below which everything stays as it is.</summary>
    private const float FOOT = .12f;

    private const float BLACKEST = .82f;

    /// <summary>Towards the sides that the camera sees: one at the right and one at the left, where a fire hides little, then the front corner.</summary>
    private static readonly Vector3[] s_Sides = [new(.4f, .6f, -.85f), new(-.9f, .6f, .25f), new(-.65f, .6f, -.75f)];

    /// <summary>Shares of soot in the paint for each step: everywhere, and at a wound.</summary>
    private static readonly float[] s_Smoke = [.13f, .3f, .52f], s_Burnt = [.42f, .6f, .72f];

    private static readonly Vector3 s_Soot = Hex(0x1E1A1C);

    private readonly Mesh m_Mesh = intact.Whole;
    private readonly Vector3 m_Size = intact.Whole.Bounds.Size;

    /// <summary>Where the building burns: one place for each step of damage.</summary>
    public SurfacePoint[] Wounds { get; } = FindWounds(intact.Whole, pieces);

    /// <summary>Returns how far a place on a building has moved because the building leans.</summary>
    public static Vector3 GetLean(Mesh intact, Vector3 place, int step)
    {
        float lean = MathF.Max(place.Y - intact.Bounds.Size.Y * FOOT, 0) * step switch { 3 => .14f, 2 => .05f, _ => 0 };
        return new Vector3(-1, -.5f, -.6f) * lean;
    }

    public Model Make(int step)
    {
        Vector3[] wounds = [.. Wounds.Take(step).Select(wound => wound.On(m_Mesh))];
        float reach = (m_Size.X + m_Size.Z) * (.17f + .05f * step);
        float HeatAt(Vector3 place) => wounds.Max(wound => 1 - Vector3.Distance(place, wound) / reach);

        var places = new Vector3[m_Mesh.Vertices.Length];
        var colors = new Color[places.Length];
        Vector2[] uv = [.. m_Mesh.Uv];
        for (int i = 0; i < places.Length; i++)
        {
            Vector3 place = m_Mesh.Vertices[i];
            float heat = HeatAt(place), soot = GetSoot(place, heat, step);
            Color own = m_Mesh.Colors[i];
            Vector3 color = Mix(new Vector3(own.R, own.G, own.B), s_Soot, soot);
            colors[i] = new Color(color.X, color.Y, color.Z, own.A);
            uv[i].X *= 1 - MathF.Min(soot * 1.3f, 1);
            Bounds piece = pieces.BoundsOf(pieces.Of(i));
            places[i] = Lean(IsLoose(piece) && HeatAt(piece.Center) > .15f ? Loosen(place, piece, step) : Dent(place, piece.Center, heat, step), step);
        }

        var mesh = new Mesh { Name = m_Mesh.Name, Vertices = places, Normals = m_Mesh.Normals, Colors = colors, Uv = uv, Uv2 = m_Mesh.Uv2 };
        mesh.SetTriangles(m_Mesh.Triangles());
        mesh.Upload();
        return new Model(intact.Name, intact.Joints, mesh, intact.Drawn.Triangles().Length / 3, intact.Glows);
    }

    private static SurfacePoint[] FindWounds(Mesh mesh, ModelPieces pieces)
    {
        var places = new BurningPlaces(mesh, pieces);
        return [.. s_Sides.Select(places.Find)];
    }

    /// <summary>
    /// Smoke blackens the whole building, most of all its upper parts: burnt walls beside clean ones would look like parts of two buildings.
    /// </summary>
    private float GetSoot(Vector3 place, float heat, int step)
    {
        float height = Maths.Clamp01(place.Y / m_Size.Y);
        float streaks = MathF.Sin(place.X * 1.7f + place.Y * .6f) * MathF.Sin(place.Z * 1.5f - place.Y * .8f);
        float smoke = s_Smoke[step - 1] * (.6f + .6f * height + .3f * streaks), fire = s_Burnt[step - 1] * Maths.Smooth(-.5f, .7f, heat);
        return MathF.Min(smoke + fire * (1 - smoke), BLACKEST);
    }

    /// <summary>Small parts high on the building can break loose.</summary>
    private bool IsLoose(Bounds piece) => piece.Min.Y > m_Size.Y * .25f && piece.Size.Length() < m_Size.Length() * .35f;

    private static Vector3 Loosen(Vector3 place, Bounds piece, int step)
    {
        Vector3 foot = piece.Center with { Y = piece.Min.Y };
        float turn = (step - 1) * (7 + 12 * Noise(foot));
        return Vector3.Transform(place - foot, TurnX(turn) * TurnZ(Noise(foot * 3) > .5f ? turn : -turn)) + foot
            - Vector3.UnitY * (piece.Size.Y * .1f * (step - 1));
    }

    /// <summary>Pushes the walls in at the wounds.</summary>
    private Vector3 Dent(Vector3 place, Vector3 center, float heat, int step) => heat < .2f || place.Y < m_Size.Y * FOOT
        ? place
        : place + (center - place) * ((heat - .2f) * (step - 1) * (.08f + .12f * Noise(place)));

    private Vector3 Lean(Vector3 place, int step) => place + GetLean(m_Mesh, place, step);

    /// <summary>The same for all corners at a place, so that no cracks open.</summary>
    private static float Noise(Vector3 place) =>
        Chance((int)MathF.Round(place.X * 40) + (int)MathF.Round(place.Y * 40) * 977, (int)MathF.Round(place.Z * 40));
}
