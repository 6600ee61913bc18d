using Newtonsoft.Json;

namespace Quorvane.Economy;

/// <summary>A stat that an artifact gives, growing with its level.</summary>
public class ArtifactStatMetaData
{
    public StatType StatType { get; set; }
    public float BaseStat { get; set; }
    public float IncreaseStat { get; set; }

    [JsonIgnore] public ArtifactItem? Owner { get; set; }

    public virtual BigNumber GetStat(int level) => BaseStat + IncreaseStat * level;

    public virtual ArtifactStatMetaData Clone() => CopyTo(new ArtifactStatMetaData());

    protected T CopyTo<T>(T copy) where T : ArtifactStatMetaData
    {
        (copy.StatType, copy.BaseStat, copy.IncreaseStat) = (StatType, BaseStat, IncreaseStat);
        return copy;
    }
}

/// <summary>The main stat. It grows ever faster with the artifact's grade; attack and health multipliers grow linearly.</summary>
public sealed class ArtifactMainStatMetaData : ArtifactStatMetaData
{
    public override BigNumber GetStat(int grade) => StatType is StatType.Artifact_Attack_Mult or StatType.Artifact_Hp_Mult
        ? base.GetStat(grade)
        : BaseStat * (grade + 1) + IncreaseStat * (grade * (grade + 1) / 2);

    public override ArtifactStatMetaData Clone() => CopyTo(new ArtifactMainStatMetaData());
}
