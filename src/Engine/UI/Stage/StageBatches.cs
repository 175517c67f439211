/*
 * Groups a range of stage elements into calls that share texture, material, clip and mask, then
 * sends them to Batch in the order in which the calls were created. Assign picks the call for each
 * element, and the Draw overloads go from the range to a call to a single element. Calls and the
 * vertex buffer are kept between draws to avoid allocations, so only the first m_Count calls are
 * valid.
 */
using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>Batches UI draws: an element joins an earlier batch with the same state, unless it overlaps something drawn in between.</summary>
internal sealed class StageBatches
{
    /// <summary>The sine of the greatest tilt that no pixel shows.</summary>
    private const float UPRIGHT = .0001f;

    private static readonly int s_MaskTexture = Shader.Property("_MaskTex");
    private static readonly int s_MaskPlace = Shader.Property("_MaskPlace");
    private static readonly int s_MaskPart = Shader.Property("_MaskPart");

    private readonly List<Call> m_Calls = [];
    private int m_Count;
    private BatchVertex[] m_Vertices = new BatchVertex[1024];

    private sealed class Call
    {
        /// <summary>
        /// Indices into the element list, parallel to Places, which holds the clipped screen
        /// rectangles.
        /// </summary>
        public readonly List<int> Elements = [];
        public readonly List<Rect> Places = [];
        public Texture? Texture;
        public Material? Material;
        public Rect Clip;
        public (Sprite Sprite, Rect Place)? Shape;
    }

    public void Draw(List<StageElement> elements, int from, int to, Predicate<StageElement>? which)
    {
        m_Count = 0;
        // The span points into the list's own storage, so nothing may add to or remove from the
        // list until drawing ends.
        Span<StageElement> all = CollectionsMarshal.AsSpan(elements);
        for (int i = from; i < to; i++)
        {
            // Without a filter the comparison is null != false, which is true, so the element is
            // drawn.
            if (all[i].IsVisible && which?.Invoke(all[i]) != false)
                Assign(in all[i], i);
        }

        for (int i = 0; i < m_Count; i++)
            Draw(m_Calls[i], all);
        // Scissor, tilt and mask outlive this call, so they are reset for whatever is drawn next.
        Batch.Scissor = null;
        Batch.IsTilted = false;
        Use(null);
    }

    private void Assign(in StageElement element, int index)
    {
        Graphic graphic = element.Graphic;
        Texture? texture = graphic.Texture;
        Material? material = graphic.DrawnMaterial;
        Rect place = element.Bounds.Intersect(element.State.Clip);
        Call? call = null;
        // Searches from the latest call backward. If A and C share their state and B between them
        // differs, C joins A unless it overlaps B; then it needs a third call to stay on top of B.
        // The match is tested before the overlap, since elements within one call keep their order
        // anyway.
        for (int i = m_Count - 1; i >= 0; i--)
        {
            Call earlier = m_Calls[i];
            if (earlier.Texture == texture && earlier.Material == material && earlier.Clip == element.State.Clip && earlier.Shape == element.State.Shape)
            {
                call = earlier;
                break;
            }

            if (Covers(earlier, place))
                break;
        }

        if (call == null)
        {
            call = Next();
            call.Texture = texture;
            call.Material = material;
            call.Clip = element.State.Clip;
            call.Shape = element.State.Shape;
        }

        call.Elements.Add(index);
        call.Places.Add(place);
    }

    private static bool Covers(Call call, Rect place)
    {
        foreach (Rect other in CollectionsMarshal.AsSpan(call.Places))
        {
            if (other.Overlaps(place))
                return true;
        }

        return false;
    }

    private Call Next()
    {
        if (m_Count == m_Calls.Count)
            m_Calls.Add(new Call());
        Call call = m_Calls[m_Count++];
        // A reused call still has its old texture, material, clip and shape, so Assign has to set
        // all four.
        call.Elements.Clear();
        call.Places.Clear();
        return call;
    }

    private void Draw(Call call, Span<StageElement> all)
    {
        // The initial clip of StageState is 2e6 wide and stands for no clipping.
        Batch.Scissor = call.Clip.Width >= 1e6f ? null : call.Clip;
        Use(call.Shape);
        foreach (int index in call.Elements)
            Draw(in all[index], call);
    }

    private void Draw(in StageElement element, Call call)
    {
        ReadOnlySpan<BatchVertex> corners = element.Graphic.Mesh.Vertices;
        if (m_Vertices.Length < corners.Length)
            m_Vertices = new BatchVertex[corners.Length * 2];
        bool isFlat = element.State.Canvas.Root.Mode != CanvasMode.World;
        Batch.IsTilted = !isFlat || IsTilted(element.Matrix);
        for (int i = 0; i < corners.Length; i++)
        {
            // Positions are transformed here, so elements with different matrices can share one
            // call.
            Vector3 position = Vector3.Transform(corners[i].Position, element.Matrix);
            if (isFlat)
                position.Z = 0;
            m_Vertices[i] = corners[i] with { Position = position, Color = Tint(corners[i].Color, in element) };
        }

        Batch.Add(m_Vertices.AsSpan(0, corners.Length), element.Graphic.Mesh.Indices, call.Texture, call.Material);
    }

    /// <summary>
    /// For a rotation, the product divided by the sum of squares is sine times cosine, which is
    /// close to the sine at small angles. Both sides grow with the square of the scale, so size
    /// doesn't matter. A quarter turn gives 0 and counts as upright.
    /// </summary>
    private static bool IsTilted(in Matrix4x4 place) => MathF.Abs(place.M11 * place.M12) > UPRIGHT * (place.M11 * place.M11 + place.M12 * place.M12);

    private static uint Tint(uint color, in StageElement element)
    {
        float alpha = element.State.Alpha;
        if (element.State.IsDisabled)
        {
            // Disabled text takes a fixed color but keeps its own alpha; other graphics only fade.
            if (element.Graphic is Text)
                color = color & 0xFF000000 | Control.DisabledTextColor.Packed & 0xFFFFFF;
            else
                alpha *= Control.DISABLED_ALPHA;
        }

        // Alpha is the top byte: 200 at an alpha of .5 becomes 100, and the color bits stay.
        return alpha >= 1 ? color : color & 0xFFFFFF | (uint)((color >> 24) * alpha) << 24;
    }

    /// <summary>Masks the following draws by the alpha of a sprite placed on the screen.</summary>
    private static void Use((Sprite Sprite, Rect Place)? shape)
    {
        Texture? texture = shape?.Sprite.Texture;
        // Only the change from no mask to no mask is skipped. The same texture may come with
        // another place or part, so a shape is set again each time.
        if (Shader.Globals.Texture(s_MaskTexture) == texture && shape == null)
            return;
        // Vertices already queued belong to the previous mask, so they must go out before the
        // globals change.
        Batch.Flush();
        Rect place = shape?.Place ?? new Rect(0, 0, 1, 1), part = shape?.Sprite.Uv ?? new Rect(0, 0, 1, 1);
        Shader.Globals.Set(s_MaskTexture, texture);
        Shader.Globals.Set(s_MaskPlace, new Vector4(place.X, place.Y, place.Width, place.Height));
        Shader.Globals.Set(s_MaskPart, new Vector4(part.X, part.Y, part.Width, part.Height));
    }
}
