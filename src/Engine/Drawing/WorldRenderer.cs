namespace Ironvale.Engine;

/// <summary>Renders the world: shadows first, then each camera.</summary>
internal static class WorldRenderer
{
    /// <summary>
    /// Seconds after which the shaders' clocks start over, or movement would get jerky after days. A whole number of turns for each speed
    /// in the shaders, as 355/113 is nearly π, so nothing jumps.
    /// </summary>
    private const double SHADER_PERIOD = 71_000;

    /// <summary>In metres. Shadows of what moves are shown some frames late, while the camera may move as well.</summary>
    private const float SHADOW_MARGIN = 5;

    /// <summary>Metres by which the wind and the filter of the shadow map may widen a shadow.</summary>
    private const float SHADOW_EDGE = .5f;

    /// <summary>The figures in view that make a crowd, and those that still are one. Their details must not flicker in between.</summary>
    private const int CROWD = 150, SHRUNK_CROWD = 110;

    /// <summary>Frames with fewer rows have the thinnest contours, as "Engine/ThinContours" says.</summary>
    private const int THIN_ROWS = 864;

    private static readonly List<Renderer> s_Renderers = [];
    private static readonly DrawList s_List = new();
    private static readonly DrawList s_Casters = new();
    private static readonly List<IImagePass> s_Passes = [];
    private static readonly FrameTiles s_Tiles = new();
    private static readonly int s_Time = Shader.Property("_Time");
    private static readonly int s_Vignette = Shader.Property("_Vignette");
    private static readonly string[] s_ContourShaders = ["Engine/Contours", "Engine/ThinContours"];
    private static readonly Material?[] s_Contours = new Material?[s_ContourShaders.Length];
    private static Material? s_Edges, s_EdgesOver, s_Plain;
    private static RenderTexture? s_Frame;
    private static int s_WindowGeneration;
    private static bool s_IsCrowded, s_AreShadowsDue;

    public static void Add(Renderer renderer) => s_Renderers.Add(renderer);

    public static void Remove(Renderer renderer) => s_Renderers.Remove(renderer);

    public static void Draw()
    {
        if (s_WindowGeneration != Window.Generation)
        {
            s_WindowGeneration = Window.Generation;
            Graphics.SetTarget(RenderTexture.NoShadow);
            GpuState.Clear(null);
        }

        Shader.Globals.Set(s_Time, new Vector4((float)(Time.Now % SHADER_PERIOD), (float)(Time.RealNow % SHADER_PERIOD), 0, 0));
        Camera.Sort();
        bool isLit = false;
        for (int i = 0; i < Camera.All.Count; i++)
        {
            Camera camera = Camera.All[i];
            if (!Graphics.ShowsWorld && !camera.Target.Exists())
                continue;

            // Shadows are rendered for the first camera that sees any layer; behind popups there may be no such camera.
            if (!isLit && camera.ActiveMask != 0)
            {
                Sun.Current?.Draw();
                isLit = s_AreShadowsDue = true;
            }

            Draw(camera);
        }

        if (!isLit)
            Sun.Current?.ForgetMoving();
        Cutaways.Clear();
    }

    public static void Draw(Camera camera)
    {
        if (!Window.IsOpen)
            return;
        Call(camera, static behaviour => behaviour.BeforeCamera());
        View view = camera.View;
        RenderTexture target = camera.Target.Exists() ? camera.Target : Frame();
        s_List.Begin(view, target.Height, camera.SeesTrimmed, camera.Replacement, camera.ReplacementTag, camera.IsMain && s_IsCrowded);
        int seen = 0;
        foreach (Renderer renderer in s_Renderers)
        {
            if (renderer.IsHidden || (camera.ActiveMask & 1 << renderer.Object.Layer) == 0 || !view.Sees(renderer.Bounds))
                continue;
            renderer.Collect(s_List);
            seen++;
        }

        if (camera.IsMain)
        {
            s_IsCrowded = s_List.Figures >= (s_IsCrowded ? SHRUNK_CROWD : CROWD);
            FigureSpace.Update(view, s_List.Marked);
        }

        if (seen > 0 || camera.Clear == CameraClear.Color)
        {
            bool overlays = target == s_Frame && camera.Clear != CameraClear.Color;
            Graphics.SetTarget(target);
            if (overlays)
                GpuState.Clear(default(Color));
            else if (camera.Clear != CameraClear.Nothing)
                GpuState.Clear(camera.Clear == CameraClear.Color ? camera.Background : null);
            if (camera.IsMain && target == s_Frame)
                GpuWatch.Draw(s_List);
            else
                s_List.Draw();
            if (target != s_Frame)
                Stage.DrawWorld(camera);

            // They are submitted while a software renderer still rasterizes the world.
            if (s_AreShadowsDue)
                Sun.Current?.DrawNext();
            s_AreShadowsDue = false;
            Finish(camera, target);

            // In the window, text must not be softened by the render scale and the anti-aliasing.
            if (target == s_Frame)
            {
                if (camera == Camera.Main)
                    Stage.DrawBehindWorld();
                Stage.DrawWorld(camera);
            }
        }

        Call(camera, static behaviour => behaviour.AfterCamera());
    }

    /// <summary>Adds the depth of either the static or the moving shadow casters on some layers to a shadow map.</summary>
    /// <param name="view">From the sun.</param>
    /// <param name="target">The shadow map.</param>
    /// <param name="isStatic">Which casters.</param>
    /// <param name="mask">Their layers.</param>
    /// <param name="shaded">Receives the boxes in which their shadows lie.</param>
    public static void DrawDepth(in View view, RenderTexture target, bool isStatic, int mask = -1, List<Bounds>? shaded = null)
    {
        // A shadow shows only outlines, and those blurred, so half the detail is enough.
        s_Casters.Begin(view, target.Height / 2, replacement: Shader.Find("Engine/Depth"));
        View? eye = isStatic ? null : Camera.Main?.View;
        foreach (Renderer renderer in s_Renderers)
        {
            bool casts = renderer.CastShadows && !renderer.IsHidden && renderer.IsStatic == isStatic && (mask & 1 << renderer.Object.Layer) != 0;
            if (!casts || renderer is DynamicRenderer || !view.Sees(renderer.Bounds))
                continue;
            Bounds whole = WithShadow(renderer.Bounds, view.Forward);
            if (eye?.Sees(whole.Grow(SHADOW_MARGIN)) == false)
                continue;
            renderer.Collect(s_Casters);
            shaded?.Add(whole.Grow(SHADOW_EDGE));
        }

        Graphics.SetTarget(target);
        GpuState.SetDepthBias(true);

        // Beyond the map its outermost pixels repeat for ever, so they stay free of shadows.
        GpuState.Clip(new Rect(1, 1, target.Width - 2, target.Height - 2));
        s_Casters.Draw();
        GpuState.Clip(null);
        GpuState.SetDepthBias(false);
    }

    /// <summary>Returns a box around an object and its shadow on the ground.</summary>
    private static Bounds WithShadow(Bounds caster, Vector3 light)
    {
        Vector3 way = light * (MathF.Max(caster.Max.Y, 0) / -light.Y);
        return caster.With(new Bounds(caster.Min + way, caster.Max + way));
    }

    /// <summary>Changes when a static shadow caster is added, removed, hidden or moved.</summary>
    public static long StaticShadowHash()
    {
        long stamp = 0;
        foreach (Renderer renderer in s_Renderers)
        {
            if (renderer.IsStatic && renderer.CastShadows && !renderer.IsHidden)
                stamp += (renderer.Id * 7919L + renderer.Transform.Version) * 104729L;
        }

        return stamp;
    }

    public static void Reset()
    {
        s_Renderers.Clear();
        World.DestroyNow(s_Frame);
        s_Frame = null;
        s_Edges = s_EdgesOver = s_Plain = null;
        Array.Clear(s_Contours);
        Camera.Reset();
        Cutaways.Clear();
        MeshPool.Reset();
        EffectMaterials.Reset();
        FigureSpace.Reset();
        ParticleSystem.Reset();
        TrailRenderer.Reset();
    }

    private static RenderTexture Frame()
    {
        float scale = Graphics.Scale * Graphics.Supersampling;
        int width = Maths.Round(Display.Width * scale), height = Maths.Round(Display.Height * scale);
        s_Frame ??= new RenderTexture(width, height, name: "Frame");
        s_Frame.Resize(width, height);
        return s_Frame;
    }

    /// <summary>Runs the image passes, then copies the result to the window with anti-aliasing.</summary>
    private static void Finish(Camera camera, RenderTexture target)
    {
        s_Passes.Clear();
        foreach (Component component in camera.Object.Components)
        {
            if (component is IImagePass pass && component.IsRunning)
                s_Passes.Add(pass);
        }

        RenderTexture image = target;
        foreach (IImagePass pass in s_Passes)
        {
            RenderTexture next = RenderTexture.Temporary(target.Width, target.Height, target.HasDepth);
            pass.ImagePass(image, next);
            if (image != target)
                RenderTexture.ReturnTemporary(image);
            image = next;
        }

        if (target == s_Frame)
            Show(camera, image);
        else if (image != target)
            Graphics.Blit(image, target);
        else if (target.Filter == TextureFilter.Mipmaps)
            GpuTexture.Of(target).MakeMipmaps(target);
        if (image != target)
            RenderTexture.ReturnTemporary(image);
    }

    /// <summary>Copies the finished frame to the window.</summary>
    private static void Show(Camera camera, RenderTexture image)
    {
        if (Graphics.Supersampling == 1 || camera.Clear != CameraClear.Color)
        {
            Show(camera, image, null);
            return;
        }

        // Contours and edges need the single pixels, so these are averaged only afterwards.
        RenderTexture smooth = RenderTexture.Temporary(image.Width, image.Height);
        Show(camera, image, smooth);
        Graphics.Blit(smooth, null);
        RenderTexture.ReturnTemporary(smooth);
    }

    /// <param name="camera">The one that has drawn the frame.</param>
    /// <param name="image">The frame.</param>
    /// <param name="target">Null for the window.</param>
    private static void Show(Camera camera, RenderTexture image, RenderTexture? target)
    {
        Material edges = camera.Clear != CameraClear.Color ? s_EdgesOver ??= new Material("Engine/EdgesOver")
            : !Graphics.AntiAliasing ? s_Plain ??= new Material("Engine/Vignette")
            : Graphics.Scale != 1 && target == null ? FindContours(isThin: false)
            : s_Edges ??= new Material("Engine/Edges");
        edges.SetColor(s_Vignette, camera.Vignette);
        if (edges != s_Edges || s_List.Marked.Count == 0)
        {
            Graphics.Blit(image, target, edges);
            return;
        }

        Material contours = FindContours(image.Height < THIN_ROWS);
        contours.SetColor(s_Vignette, camera.Vignette);
        Graphics.SetTarget(target);
        Batch.UseScreen(target);
        s_Tiles.Find(image, camera.View, s_List.Marked);
        s_Tiles.Draw(image, s_Edges, withFigures: false);
        s_Tiles.Draw(image, contours, withFigures: true);
        Batch.Flush();
    }

    private static Material FindContours(bool isThin)
    {
        int kind = isThin ? 1 : 0;
        return s_Contours[kind] ??= new Material(s_ContourShaders[kind]);
    }

    private static void Call(Camera camera, Action<Behaviour> hook)
    {
        IReadOnlyList<Component> components = camera.Object.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is Behaviour { IsRunning: true } behaviour)
                Guard.Call(behaviour, hook);
        }
    }
}
