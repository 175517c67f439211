namespace Ironvale.Engine;

/// <summary>
/// Creates assets from decoded files. To allow circular references, all required assets are created first and get their values once the
/// outermost one exists.
/// </summary>
public sealed class AssetMaker
{
    private readonly IContent m_Content;
    private readonly ContentReader m_Values;
    private readonly Queue<(DataAsset Asset, ContentNode Text)> m_Unfilled = [];
    private int m_Depth;

    public AssetMaker(IContent content)
    {
        m_Content = content;
        m_Values = new ContentReader(content);
        Templates = new TemplateReader(content);
        Animators = new AnimatorReader(FindClip, behaviour => m_Values.Read<StateBehaviour>(behaviour));
    }

    public TemplateReader Templates { get; }

    public AnimatorReader Animators { get; }

    /// <summary>Runs an action that creates an asset and caches it; the outermost call then assigns the pending values.</summary>
    public void Make(Action make)
    {
        m_Depth++;
        try
        {
            make();
            if (m_Depth == 1)
                Fill();
        }
        finally
        {
            m_Depth--;
        }
    }

    /// <summary>{ "asset": "Class", "m_Field": … }</summary>
    internal DataAsset MakeData(ContentNode text)
    {
        ContentNode name = text["asset"]!;
        Type type = Types.Find(name.AsText(), typeof(DataAsset)) ?? throw name.Error($"There is no data asset class \"{name.Text}\"");
        var asset = (DataAsset)AuthoredType.Of(type).New();
        m_Unfilled.Enqueue((asset, text));
        return asset;
    }

    private void Fill()
    {
        while (true)
        {
            Templates.Fill();
            if (!m_Unfilled.TryDequeue(out (DataAsset Asset, ContentNode Text) next))
                return;
            m_Values.Fill(next.Asset, next.Text, new Scope(), "asset");
            next.Asset.Enable();
        }
    }

    private AnimationClip? FindClip(ContentNode name) =>
        m_Content.TryFind(name, typeof(AnimationClip), out EngineObject? clip)
            ? clip as AnimationClip
            : throw name.Error($"There is no clip \"{name.AsText()}\"");
}
