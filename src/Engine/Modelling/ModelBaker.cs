namespace Ironvale.Engine;

/// <summary>Finishes a <see cref="MeshBuilder"/>'s geometry: bakes shading, removes hidden faces and converts it to game space.</summary>
public static class ModelBaker
{
    /// <summary>Longer edges are split, or the shading between their ends would look flat.</summary>
    private const float LONGEST_EDGE = .95f;

    /// <summary>
    /// The sine of the lowest elevation from which a model is seen when it is small: the game looks from above, but figures also lean over.
    /// </summary>
    private const float LOWEST_VIEW = .3f;

    /// <summary>The share of its occlusion that a soft joint loses, and that in close-ups, which move less.</summary>
    private const float SOFTNESS = .7f, CLOSE_SOFTNESS = .25f;

    /// <summary>How far a raised joint is shaded by nothing but itself.</summary>
    private const float RAISED = .65f;

    /// <param name="towardsCamera">For models that never rotate: the direction to the camera, in the builder's space.</param>
    /// <param name="levels">The resolutions of simpler versions for small sizes on the screen, in pixels per metre, the highest first.</param>
    public static Model Bake(string name, MeshBuilder built, ModelFacing facing, Vector3? towardsCamera = null, params ReadOnlySpan<float> levels)
    {
        if (built.Joints.Count > Model.MAX_JOINTS)
            throw new InvalidOperationException($"{name} has {built.Joints.Count} joints, more than one mesh can move");

        List<Corner> corners = BuriedFaces.Remove(OpennessBaker.Bake(EdgeSplitter.Split(built.Corners, LONGEST_EDGE), built.Miniature ?? 1));
        if (built.HasEvenPlanes)
            PlaneOpenness.Even(corners);
        EvenOut(corners, built);
        Soften(corners, built);
        Raise(corners, built);
        int seen = corners.Count / 3;
        if (towardsCamera is { } view)
            (corners, seen) = SeenFirst(corners, built.Body, view);

        List<GlowPoint> glows = GlowFinder.Find(corners[..(seen * 3)]);
        List<Corner> shaded = built.IsPolished is { } isPolished ? RoundNormals.Polish(corners, isPolished) : corners;
        Vector3 mirror = facing == ModelFacing.Forward ? new Vector3(-1, 1, 1) : new Vector3(1, 1, -1);
        Mesh whole = Index(shaded, mirror, built.IsRound, levels);
        if (whole.Vertices.Length > Mesh.MAX_VERTICES)
            throw new InvalidOperationException($"{name} has {whole.Vertices.Length} vertices, more than one mesh can hold");

        return new Model(name, Joints(built, mirror), whole, seen, [.. glows.Select(g => g with { Position = g.Position * mirror })]);
    }

    /// <summary>Evens out the occlusion of spinning joints, so that the ground's shade doesn't rotate with a wheel.</summary>
    private static void EvenOut(List<Corner> corners, MeshBuilder built)
    {
        foreach (IGrouping<int, int> joint in Enumerable.Range(0, corners.Count)
            .Where(i => built.IsSpinning(corners[i].Joint)).GroupBy(i => corners[i].Joint).ToList())
        {
            float mean = joint.Average(i => corners[i].Openness);
            foreach (int i in joint)
                corners[i] = corners[i] with { Openness = mean };
        }
    }

    private static void Soften(List<Corner> corners, MeshBuilder built)
    {
        float softness = built.Detail > 1 ? CLOSE_SOFTNESS : SOFTNESS;
        for (int i = 0; i < corners.Count; i++)
        {
            if (built.SoftJoints.Contains(corners[i].Joint))
                corners[i] = corners[i] with { Openness = float.Lerp(corners[i].Openness, 1, softness) };
        }
    }

    /// <summary>Shades raised joints by themselves, or what hangs beside the body would be as dark above the head.</summary>
    private static void Raise(List<Corner> corners, MeshBuilder built)
    {
        foreach (int joint in built.RaisedJoints)
        {
            int[] own = [.. Enumerable.Range(0, corners.Count).Where(i => corners[i].Joint == joint)];
            List<Corner> alone = OpennessBaker.Bake([.. own.Select(i => corners[i])], hasGround: false);
            for (int i = 0; i < own.Length; i++)
                corners[own[i]] = corners[own[i]] with { Openness = float.Lerp(corners[own[i]].Openness, alone[i].Openness, RAISED) };
        }
    }

    private static (List<Corner> Corners, int Seen) SeenFirst(List<Corner> corners, int body, Vector3 towardsCamera)
    {
        var trimmer = new ViewTrimmer(corners.Where(c => c.Joint == body), towardsCamera);
        List<Corner> seen = [], hidden = [];
        foreach (Corner[] face in corners.Chunk(3))
            (face[0].Joint != body || trimmer.Sees(face[0], face[1], face[2]) ? seen : hidden).AddRange(face);
        return ([.. seen, .. hidden], seen.Count / 3);
    }

    /// <summary>Rest poses relative to the parents. In game space a joint's +z is its part's facing; the spine stays unrotated.</summary>
    private static List<ModelJoint> Joints(MeshBuilder built, Vector3 mirror)
    {
        List<Matrix4x4> frames = [.. built.Joints.Select((joint, i) => i <= built.Body ? Matrix4x4.Identity : Mirror(joint.Frame, mirror))];
        return [.. built.Joints.Select((joint, i) =>
        {
            Matrix4x4 local = frames[i];
            if (joint.Parent >= 0 && Matrix4x4.Invert(frames[joint.Parent], out Matrix4x4 parent))
                local *= parent;
            return new ModelJoint(joint.Name, joint.Parent, local.Translation, Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(local)));
        })];
    }

    private static Matrix4x4 Mirror(Matrix4x4 frame, Vector3 mirror)
    {
        Vector3 up = new Vector3(frame.M21, frame.M22, frame.M23) * mirror, forward = new Vector3(frame.M31, frame.M32, frame.M33) * mirror;
        Vector3 right = Vector3.Cross(up, forward), place = frame.Translation * mirror;
        return new Matrix4x4(
            right.X, right.Y, right.Z, 0,
            up.X, up.Y, up.Z, 0,
            forward.X, forward.Y, forward.Z, 0,
            place.X, place.Y, place.Z, 1);
    }

    private static Mesh Index(List<Corner> corners, Vector3 mirror, bool isRound, ReadOnlySpan<float> resolutions)
    {
        var unique = new OrderedDictionary<Corner, int>();
        int[] triangles = Index(corners, unique);
        var levels = new MeshLevel[resolutions.Length];
        for (int i = 0; i < levels.Length; i++)
        {
            List<Corner> simple = BuriedFaces.Remove(MeshSimplifier.Simplify(corners, resolutions[i]), LOWEST_VIEW);
            if (isRound)
                RoundNormals.Apply(simple, 0);
            levels[i] = new MeshLevel(resolutions[i], Index(simple, unique));
        }

        var mesh = new Mesh
        {
            Vertices = [.. unique.Keys.Select(c => c.Position * mirror)],
            Normals = [.. unique.Keys.Select(c => c.Normal * mirror)],
            Colors = [.. unique.Keys.Select(c => (Color)new Vector4(Vector3.Clamp(c.Colour, Vector3.Zero, Vector3.One), c.Openness))],
            Uv = [.. unique.Keys.Select(c => new Vector2(c.Glow, c.Sway))],
            Uv2 = [.. unique.Keys.Select(c => new Vector2(c.Joint, c.Livery))],
            Levels = levels,
        };
        mesh.SetTriangles(triangles);
        mesh.Upload();
        return mesh;
    }

    /// <summary>Merges equal vertices. Mirroring flips the winding, so two vertices of each face are swapped.</summary>
    private static int[] Index(List<Corner> corners, OrderedDictionary<Corner, int> unique)
    {
        var triangles = new int[corners.Count];
        for (int i = 0; i < triangles.Length; i++)
        {
            int source = (i % 3) switch
            {
                1 => i + 1,
                2 => i - 1,
                _ => i,
            };
            unique.TryAdd(corners[source], unique.Count, out triangles[i]);
        }

        return triangles;
    }
}
