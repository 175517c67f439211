namespace Ironvale.Engine;

/// <summary>
/// Makes assets from decoded files. Assets may refer to each other in circles: all that are needed are made first and
/// get their values when the outermost one stands.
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

    /// <summary>Runs something that makes an asset and keeps it where others will find it.</summary>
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
