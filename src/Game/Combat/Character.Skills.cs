namespace Quorvane.Combat;

// The skills that a fighter owns, and what limits how often they fire.
public partial class Character
{
    private const int Elements = 6;

    private static readonly SkillName[] StatusSkills =
    [
        SkillName.Burn, SkillName.Chill, SkillName.Electrocute, SkillName.Updraft, SkillName.MarkOfLight, SkillName.CurseOfExplosion,
    ];

    private static readonly Dictionary<SkillName, QuestType> MasterQuests = new()
    {
        [SkillName.Sword_2] = QuestType.SwordMaster,
        [SkillName.Arrow_2] = QuestType.ArrowMaster,
        [SkillName.Shield_2] = QuestType.ShieldMaster,
        [SkillName.Dagger_2] = QuestType.DaggerMaster,
        [SkillName.Meteor] = QuestType.FireMaster,
        [SkillName.FrozenOrb] = QuestType.IceMaster,
        [SkillName.LightningStorm] = QuestType.LightningMaster,
        [SkillName.Hurricane] = QuestType.WindMaster,
        [SkillName.JudgmentOfLight] = QuestType.LightMaster,
        [SkillName.BlackHole] = QuestType.DarkMaster,
    };

    /// <summary>By text key; see <see cref="SkillData.skillName"/>.</summary>
    public readonly Dictionary<string, SkillController> ownSkills = [];

    public readonly CombatPassiveReceivers CombatPassives = new();

    /// <summary>How many normal and weapon skills of each element it owns.</summary>
    public readonly Dictionary<SkillAttribute, int> ownAttributes = [];

    public SkillController? ultimateController;
    public WeaponSkillController? weaponSkill;

    /// <summary>The charge of the ultimate skill, in seconds of its cooldown.</summary>
    public float ultimateGuage;

    private readonly double[] _capstoneNextContrib = new double[Elements];

    public SkillController? GetSkillController(SkillName skill) => ownSkills.GetValueOrDefault(SkillNameCache.Get(skill));

    public void AddSkill(SkillName skill, int level, float customStatValue = 0)
    {
        if (SkillManager?.GetSkill(skill) is { } definition)
            AddSkill(definition, level, customStatValue);
    }

    /// <summary>Gives the fighter a skill, or raises the level of one that it has. The definition must be the caller's copy.</summary>
    public void AddSkill(SkillData skill, int level, float customStatValue = 0)
    {
        if (skill.skillKey == SkillName.None)
            return;
        if (skill.skillCategory != SkillCategory.None)
            PrepareFor(skill);
        if (customStatValue != 0 && skill.stats.Length > 0)
            skill.stats[0].baseStat = customStatValue;
        if (ownSkills.TryGetValue(skill.skillName, out var owned))
        {
            owned.LevelupSkill(level);
            return;
        }
        CreateSkill(skill, level);
        if (Battle is not { } battle || !battle.AllowSkillStacking() || battle.player != this)
            return;
        (this as Player)?.SetRange();
        UpdateQuest(skill.skillKey);
    }

    /// <summary>Grants the status skill of an element once.</summary>
    public void AddAttributePassive(SkillAttribute attribute)
    {
        if ((uint)attribute >= Elements || ownSkills.ContainsKey(SkillNameCache.Get(StatusSkills[(int)attribute])))
            return;
        if (SkillManager?.GetSkill(StatusSkills[(int)attribute]) is not { } status)
        {
            Log.Error($"[Combat] The status skill {StatusSkills[(int)attribute]} has no definition.");
            return;
        }
        (this as Player)?.CreateElemental(attribute);
        AddSkill(status, 1);
    }

    public void AddUltimateGuage(float value, bool naturally)
    {
        if (type is not (CharacterType.Player or CharacterType.Player_Enemy))
            return;
        ultimateGuage += Battle?.isRecordingMode == true ? 3 * value : value;
        if (value > 0 && !naturally && Battle?.player == this)
            Battle.Screen?.UltGuageGetAnimation();
    }

    /// <summary>The filled share; 1 and more is full.</summary>
    public float GetUltimateGuage() => ultimateController.Exists()
        ? ultimateGuage / ultimateController.skillData.GetSkillCooltime(ultimateController.level, this)
        : 0;

    /// <summary>Lets the fighter's skills react to a cleared wave.</summary>
    public void ActivateWaveUpEffects()
    {
        SkillManager?.Activate_WaveUp_ownSkills(this);
        if (this is not Player hero)
            return;
        if (ultimateController.Exists())
            AddUltimateGuage(ultimateController.skillData.cooltime * stats.GetStat(StatType.Rage_WaveAdd).ToFloat(), false);
        hero.SetRange();
    }

    /// <summary>Whether hits on this fighter may shorten the cooldown of an element's greatest skill now.</summary>
    public bool TryConsumeCapstoneICD(SkillAttribute attribute, float icd)
    {
        if (icd <= 0 || (uint)attribute >= Elements)
            return true;
        ref var free = ref _capstoneNextContrib[(int)attribute];
        if (World.Time < free)
            return false;
        free = World.Time + icd;
        return true;
    }

    public void ResetCapstoneICD() => Array.Clear(_capstoneNextContrib);

    /// <summary>Takes a skill away with all that it gave the fighter.</summary>
    public void RemoveSkill(string name)
    {
        if (!ownSkills.Remove(name, out var skill))
            return;
        stats.RemoveSkillStat(skill.skillData.skillKey);
        stats.skillLevels.Remove(name);
        CombatPassives.Clear();
        skill.Object.Destroy();
    }

    protected void _ResetSkillControllers()
    {
        foreach (var skill in ownSkills.Values)
            skill.Object.Destroy();
        ownSkills.Clear();
        ownAttributes.Clear();
        CombatPassives.Clear();
        (ultimateController, weaponSkill) = (null, null);
        reviveSkills.Clear();
        ShowReviveMark(false);
    }

    private void PrepareFor(SkillData skill)
    {
        // A status skill that itself has an element would ask for itself again.
        if (skill.skillAttribute != SkillAttribute.None && !StatusSkills.Contains(skill.skillKey))
            AddAttributePassive(skill.skillAttribute);
        if (skill.skillCategory == SkillCategory.RelicSkill)
            (this as Player)?.CreateRelicObject(skill.skillKey);
    }

    private void CreateSkill(SkillData skill, int level)
    {
        if (SkillTypes.Create(skill.skillKey) is not { } controller)
        {
            Log.Error($"[Combat] The skill {skill.skillKey} has no class.");
            return;
        }
        var spirit = (this as Player)?.GetElementalTransform(skill.skillAttribute);
        var holder = World.Create(skill.skillName);
        holder.SetParent(spirit ?? Object, keepWorldPlace: false);
        if (spirit is null)
            holder.LocalPosition = Vector3.UnitY;
        holder.Add(controller);
        ownSkills[skill.skillName] = controller;
        CombatPassives.Clear();
        if (skill.skillCategory == SkillCategory.Weapon)
            weaponSkill = controller as WeaponSkillController;
        if (skill.skillCategory == SkillCategory.Ultimate)
            ultimateController = controller;
        controller.InitSkillData(this, skill, level);
        holder.IsActive = true;
        if (skill.skillCategory != SkillCategory.Augment)
            SkillManager?.ApplyAugmentSkillsStat(this, controller);
        (GetSkillController(SkillName.ElementalMaster) as IElementCounter)?.SetMostSkillCount();
        if (skill.skillCategory is SkillCategory.Weapon or SkillCategory.Normal)
            CountElement(skill);
    }

    private void CountElement(SkillData skill)
    {
        var element = skill.skillType == SkillType.Modular
            ? SkillManager!.GetSkillAttribute(skill.parentSkill)
            : skill.skillAttribute;
        ownAttributes[element] = ownAttributes.GetValueOrDefault(element) + 1;
    }

    private void UpdateQuest(SkillName skill)
    {
        if (MasterQuests.TryGetValue(skill, out var quest))
            Battle!.UpdateQuest(quest, 1);
        else if (skill is >= SkillName.Fire_Ice and <= SkillName.Light_Dark)
            Battle!.UpdateQuest(QuestType.Fire_Ice_Master + (skill - SkillName.Fire_Ice), 1);
    }
}
