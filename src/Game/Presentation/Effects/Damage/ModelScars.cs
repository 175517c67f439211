using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// Damages a building's model: holes, soot, dents and loose parts around its wounds, fire behind its windows, and a lean. The building keeps its
/// colours elsewhere, so that it is known to the end. A defence fights to its end, and must not look dead before: it stays upright, and its gun intact.
/// </summary>
internal sealed class ModelScars(Model intact, ModelPieces pieces)
{
    /// <summary>Share of the height below which everything stays as it is.</summary>
    private const float FOOT = .12f;

    /// <summary>Share of the height below which there are no holes: these would be in its floor.</summary>
    private const float LOW = .2f;

    /// <summary>The radius of the largest hole, and the width below which a building has none, in metres.</summary>
    private const float LARGEST_HOLE = 1.1f, SMALL = 3.5f;

    /// <summary>The joint that carries the gun of a defence, and the place where others send out their guards.</summary>
    private const string TURRET = "bn_turret01", DOOR = "loc_spawn01";

    /// <summary>The share of soot on the base of a defence.</summary>
    private const float DEFENCE_SOOT = .45f;

    /// <summary>Towards the sides that the camera sees: one at the right and one at the left, where a fire hides little, then the front corner.</summary>
    private static readonly Vector3[] s_Sides = [new(.4f, .6f, -.85f), new(-.9f, .6f, .25f), new(-.65f, .6f, -.75f)];

    /// <summary>Shares of soot in the paint for each step: everywhere, and at a wound.</summary>
    private static readonly float[] s_Smoke = [.03f, .09f, .18f], s_Burnt = [.36f, .44f, .5f];

    /// <summary>For each step: how hot the holes are, and the share of windows with fire behind them.</summary>
    private static readonly float[] s_Heat = [0, .6f, 1], s_Lit = [0, .35f, .8f];

    private static readonly Vector3 s_Soot = Hex(0x2A2220), s_Fire = Hex(0xEC7A24), s_Ember = Hex(0xB03A18);

    private readonly Mesh m_Mesh = intact.Whole;
    private readonly Vector3 m_Size = intact.Whole.Bounds.Size;

    private readonly SurfacePoint[] m_Wounds = FindWounds(intact.Whole, pieces);

    /// <summary>For each joint, whether it moves with the gun of a defence.</summary>
    private readonly bool[] m_AreOfGun = [.. Enumerable.Range(0, intact.Joints.Count).Select(joint => IsOfGun(intact.Joints, joint))];

    /// <summary>Walls aren't meant: they only stand in the way.</summary>
    private readonly bool m_IsDefence = BuildingData.IsDefence(intact.Name) && intact.Joints.Any(static joint => joint.Name is TURRET or DOOR);

    /// <summary>Returns how far a place on a building has moved because the building leans.</summary>
    public static Vector3 GetLean(Mesh intact, Vector3 place, int step)
    {
        float lean = MathF.Max(place.Y - intact.Bounds.Size.Y * FOOT, 0) * step switch { 3 => .1f, 2 => .04f, _ => 0 };
        return new Vector3(-1, -.5f, -.6f) * lean;
    }

    /// <returns>The model, and where it burns: one place for each step.</returns>
    public (Model Model, Vector3[] Wounds) Make(int step)
    {
        Vector3[] wounds = [.. m_Wounds.Take(step).Select(wound => wound.On(m_Mesh))];
        float reach = (m_Size.X + m_Size.Z) * (.11f + .03f * step);
        float HeatAt(Vector3 place) => wounds.Max(wound => 1 - Vector3.Distance(place, wound) / reach);

        var places = new Vector3[m_Mesh.Vertices.Length];
        var colors = new Color[places.Length];
        Vector2[] uv = [.. m_Mesh.Uv];
        for (int i = 0; i < places.Length; i++)
        {
            Vector3 place = m_Mesh.Vertices[i];
            if (IsOnGun(i))
            {
                (places[i], colors[i]) = (place, m_Mesh.Colors[i]);
                continue;
            }

            Bounds piece = pieces.BoundsOf(pieces.Of(i));
            float heat = HeatAt(place);
            Color own = m_Mesh.Colors[i];
            bool burns = !m_IsDefence && uv[i].X > 0 && place.Y > m_Size.Y * FOOT && Noise(piece.Center) < s_Lit[step - 1];
            if (burns)
                uv[i].X = Breach.FIRE;
            Vector3 color = burns
                ? Mix(s_Fire, s_Ember, (place.Y - piece.Min.Y) / MathF.Max(piece.Size.Y, .1f))
                : Mix(new Vector3(own.R, own.G, own.B), s_Soot, GetSoot(place, heat, step));
            colors[i] = new Color(color.X, color.Y, color.Z, own.A);
            places[i] = Lean(IsLoose(piece) && HeatAt(piece.Center) > .15f ? Loosen(place, piece, step) : Dent(place, piece.Center, heat, step), step);
        }

        var mesh = new Mesh { Name = m_Mesh.Name, Vertices = places, Normals = m_Mesh.Normals, Colors = colors, Uv = uv, Uv2 = m_Mesh.Uv2 };
        mesh.SetTriangles(m_Mesh.Triangles());
        Vector3[] burning = [.. m_Wounds.Select(wound => wound.On(mesh))];
        int holes = BreakOpen(mesh, step);
        mesh.Upload();
        return (new Model(intact.Name, intact.Joints, mesh, intact.Drawn.Triangles().Length / 3 + holes, intact.Glows), burning);
    }

    /// <summary>Adds a hole for each wound, before all other triangles, as the player sees them.</summary>
    /// <returns>The number of triangles.</returns>
    private int BreakOpen(Mesh mesh, int step)
    {
        List<BreachCorner> corners = [];
        for (int i = 0; i < step; i++)
        {
            if (m_Size.X < SMALL || IsOnGun(m_Wounds[i].A) || m_Wounds[i].On(m_Mesh).Y < m_Size.Y * LOW)
                continue;
            float radius = MathF.Min((m_Size.X + m_Size.Z) * (.05f + .02f * (step - i)), LARGEST_HOLE);
            corners.AddRange(new Breach(mesh, m_Wounds[i], radius, s_Heat[step - 1 - i]).Corners);
        }

        int[] triangles = [.. Enumerable.Range(0, corners.Count), .. mesh.Triangles().Select(corner => corner + corners.Count)];
        mesh.Vertices = [.. corners.Select(static corner => corner.Place), .. mesh.Vertices];
        mesh.Normals = [.. corners.Select(static corner => corner.Normal), .. mesh.Normals];
        mesh.Colors = [.. corners.Select(static corner => corner.Color), .. mesh.Colors];
        mesh.Uv = [.. corners.Select(static corner => new Vector2(corner.Glow, 0)), .. mesh.Uv];
        mesh.Uv2 = [.. corners.Select(static corner => corner.Joint), .. mesh.Uv2];
        mesh.SetTriangles(triangles);
        return corners.Count / 3;
    }

    private static bool IsOfGun(IReadOnlyList<ModelJoint> joints, int joint) =>
        joint >= 0 && (joints[joint].Name == TURRET || IsOfGun(joints, joints[joint].Parent));

    private bool IsOnGun(int vertex) => m_AreOfGun[(int)m_Mesh.Uv2[vertex].X];

    private static SurfacePoint[] FindWounds(Mesh mesh, ModelPieces pieces)
    {
        var places = new BurningPlaces(mesh, pieces);
        List<SurfacePoint> found = [];
        foreach (Vector3 side in s_Sides)
            found.Add(places.Find(side, found));
        return [.. found];
    }

    /// <summary>Soot lies round the wounds, in streaks, and there is a breath of it higher up.</summary>
    private float GetSoot(Vector3 place, float heat, int step)
    {
        float height = Maths.Clamp01(place.Y / m_Size.Y);
        float streaks = MathF.Sin(place.X * 1.7f + place.Y * .6f) * MathF.Sin(place.Z * 1.5f - place.Y * .8f);
        float smoke = s_Smoke[step - 1] * (.4f + height + .4f * streaks), fire = s_Burnt[step - 1] * Maths.Smooth(.05f, .8f, heat + .15f * streaks);
        return (smoke + fire * (1 - smoke)) * (m_IsDefence ? DEFENCE_SOOT : 1);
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
        : place + (center - place) * ((heat - .2f) * (step - 1) * (.05f + .07f * Noise(place)));

    private Vector3 Lean(Vector3 place, int step) => m_IsDefence ? place : place + GetLean(m_Mesh, place, step);

    /// <summary>The same for all corners at a place, so that no cracks open.</summary>
    private static float Noise(Vector3 place) =>
        Chance((int)MathF.Round(place.X * 40) + (int)MathF.Round(place.Y * 40) * 977, (int)MathF.Round(place.Z * 40));
}
