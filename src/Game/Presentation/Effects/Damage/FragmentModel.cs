/*
 * Flattens the triangles of all fragments into one mesh in which no corner is shared. A fragment's
 * index in the list goes into Uv2.X of its vertices and is also the index of its joint, so both
 * must follow the same order.
 */
namespace Ironvale.Game;

/// <summary>Bakes the pieces of a broken building into one model, with a joint for each.</summary>
internal static class FragmentModel
{
    public static Model Bake(string name, IReadOnlyList<Fragment> fragments)
    {
        List<Vector3> places = [], normals = [];
        List<Color> colors = [];
        List<Vector2> joints = [];
        for (int i = 0; i < fragments.Count; i++)
        {
            foreach (RuinCorner[] face in fragments[i].Faces)
            {
                // Its length is twice the face's area. A face near zero is skipped whole, as
                // normalizing a zero vector gives NaN.
                Vector3 normal = Vector3.Cross(face[1].Place - face[0].Place, face[2].Place - face[0].Place);
                if (normal.Length() < 1e-5f)
                    continue;
                foreach (RuinCorner corner in face)
                {
                    places.Add(corner.Place);
                    normals.Add(Vector3.Normalize(normal));
                    colors.Add(new Color(corner.Paint.X, corner.Paint.Y, corner.Paint.Z, corner.Openness));
                    joints.Add(new Vector2(i, 0));
                }
            }
        }

        var mesh = new Mesh
        {
            Name = name, Vertices = [.. places], Normals = [.. normals], Colors = [.. colors], Uv = new Vector2[places.Count], Uv2 = [.. joints],
        };
        mesh.SetTriangles([.. Enumerable.Range(0, places.Count)]);
        mesh.Upload();
        // A fragment whose faces were all skipped still gets its joint, or later indices would
        // shift.
        return new Model(name, [.. fragments.Select(static (fragment, i) => new ModelJoint($"piece{i}", -1, fragment.Center, Quaternion.Identity))],
            mesh, places.Count / 3, []);
    }
}
