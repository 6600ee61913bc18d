namespace Quorvane.Progression;

public sealed partial class EquipmentManager
{
    /// <summary>Puts an owned piece into its slot, replacing the current one.</summary>
    public void Equip(EquipmentItem piece)
    {
        if (!piece.SubSlotType.IsValid() || !Owns(piece))
            return;
        GetSlotEquipment(piece.SubSlotType)?.SaveData.IsEquipped = false;
        piece.SaveData.IsEquipped = true;
        SetSlot(piece.SubSlotType, piece);
        NotifyPiecesChanged();
        UpdateQuestEquippedLevelProgress();
    }

    public void UnEquip(EquipmentSlotType slot)
    {
        if (GetSlotEquipment(slot) is not { } piece)
            return;
        piece.SaveData.IsEquipped = false;
        SetSlot(slot, null);
        NotifyPiecesChanged();
    }

    public void LockItem(EquipmentItem piece, bool isLocked)
    {
        piece.SaveData.IsLocked = isLocked;
        MarkInventoryChanged();
    }

    /// <summary>Puts the best free piece into each slot, with the levels of the one it replaces.</summary>
    public List<EquipmentItem> AutoEquip()
    {
        var equipped = new List<EquipmentItem>();
        foreach (var slot in EquipmentSlotTypeHelper.AllValidTypes)
        {
            if (GetAutoEquipCandidate(slot) is not { } candidate)
                continue;
            UpgradeTransfer(candidate);
            Equip(candidate);
            equipped.Add(candidate);
        }
        return equipped;
    }

    /// <summary>The best free piece for the slot, if it beats the worn one. Never changes the weapon type.</summary>
    public EquipmentItem? GetAutoEquipCandidate(EquipmentSlotType slot)
    {
        var worn = GetSlotEquipment(slot);
        EquipmentItem? best = null;
        foreach (var piece in _pieces.Values)
        {
            if (piece.IsEquipped || piece.SubSlotType != slot || worn is not null && piece.EquipmentType != worn.EquipmentType)
                continue;
            if ((best ?? worn) is not { } current || IsBetterCandidate(piece, current))
                best = piece;
        }
        return best;
    }

    public static bool IsBetterCandidate(EquipmentItem piece, EquipmentItem current) =>
        (piece.Tier, piece.Grade, piece.Level).CompareTo((current.Tier, current.Grade, current.Level)) > 0;

    /// <summary>The lowest level of a full set, which strengthens all its pieces.</summary>
    public int GetEquippedResonanceLevel() => _equipped.Any(piece => piece is null) ? 0 : _equipped.Min(piece => piece!.Level);

    /// <summary>How much artifacts strengthen pieces of that type, as a share.</summary>
    public static float GetEquippedTypeMultStat(EquipmentItem piece) => StatCalculator.GetStat(GetEquipmentTypeToStat(piece.EquipmentType)).ToFloat();

    public static StatType GetEquipmentTypeToStat(EquipmentType type) => type switch
    {
        EquipmentType.Sword => StatType.Increase_Sword,
        EquipmentType.Bow => StatType.Increase_Bow,
        EquipmentType.Shield => StatType.Increase_Shield,
        EquipmentType.Dagger => StatType.Increase_Dagger,
        EquipmentType.Helmet => StatType.Increase_Helmet,
        EquipmentType.Armor => StatType.Increase_Armor,
        EquipmentType.Gloves => StatType.Increase_Glove,
        EquipmentType.Ring => StatType.Increase_Ring,
        EquipmentType.Amulet => StatType.Increase_Amulet,
        _ => StatType.None,
    };

    /// <summary>Needs the artifacts' stats in the record, as they strengthen pieces of their type.</summary>
    public void CalcStat(UserStatSourceData source, ContentStat contentStat)
    {
        var records = source.EquippedEquipments;
        var resonance = records.Count < EquipmentSlotTypeHelper.ValidLength ? 0 : records.Min(piece => piece.Level);
        foreach (var record in records)
        {
            if (!record.IsEquipped || GetEquipment(record.Key) is not { } kind)
                continue;
            var typeMult = contentStat.Artifact.GetValueOrDefault(GetEquipmentTypeToStat(kind.EquipmentType)).ToFloat();
            StatCalculator.ApplyStatSource(contentStat.Equipments, new EquipmentItem(kind, record).CalculateStats(resonance, typeMult));
            contentStat.EquipmentSkills.AddRange(kind.TierStats.Take((int)record.Tier + 1)
                .Where(tierStat => tierStat.SkillName is not SkillName.None)
                .Select(tierStat => new LoadoutSkill(tierStat.SkillName, Tier: record.Tier)));
        }
    }

    public void UpdateQuestEquippedLevelProgress() =>
        questManager.UpdateProgress(QuestType.EquippedEquipTotalUpgrade, _equipped.Sum(piece => piece?.Level ?? 0));

    private void SetSlot(EquipmentSlotType slot, EquipmentItem? piece)
    {
        _equipped[(int)slot] = piece;
        _save.SetEquippedEquipmentCache(slot, piece?.SaveData);
        _statData?.EquipmentData[(int)slot] = piece?.SaveData;
        // Merges can't use up worn pieces, so the stock has changed.
        (_mergeStock, _hasBagChanged) = (null, true);
        statManager.ScheduleUpdate();
    }

    /// <summary>Called after equipping or upgrading; both affect what is best.</summary>
    private void NotifyPiecesChanged()
    {
        Revision++;
        CheckBadgeLevelUp();
        CheckBadgeEquipped();
    }
}
